namespace Oathfield.Art.Clips;

/// <summary>Work at siege engines, and loads that are carried.</summary>
public static class Labour
{
    private static readonly Stance Braced = Stances.Guard with
    {
        Gear = Gear.None,
        Body = Stances.Guard.Body with { Hips = new(6, 8, 0), Chest = new(4, -8, 0) },
    };

    public static IEnumerable<Motion> All => [Push(), Lever(), Ram(), Aim(), Crank(), CarryLoad(), CarryPole(), Sweep()];

    private static Motion Push() => Loop("crew_push", 1.6, BothHands(0.24f, 1.36f, 0.44f))
        .Weight(0, forward: 0.08, up: -0.04).Weight(0.8, forward: 0.11, up: -0.05)
        .Hips(0, lean: 16).Hips(0.8, lean: 19)
        .Chest(0, lean: 6).Look(0, down: 14);

    private static Motion Lever() => Loop("crew_lever", 2.0, BothHands(0.08f, 1.14f, 0.40f))
        .Weight(0.50, forward: 0.10, up: -0.02).Weight(1.40, forward: -0.14, up: -0.09)
        .Hips(0.50, lean: 14).Hips(1.40, lean: -10)
        .Chest(0.52, lean: 12).Chest(1.42, lean: -4)
        .Hands(0.5, 0.08, 1.24, 0.48).Hands(1.4, 0.08, 1.08, 0.28);

    // Slowly back with the beam, then all the weight behind it.
    private static Motion Ram() => Loop("crew_ram", 2.0, BothHands(0.14f, 1.08f, 0.30f))
        .Weight(1.0, forward: -0.14, up: -0.05).Weight(1.35, forward: 0.14, up: -0.06)
        .Hips(1.0, lean: -8).Hips(1.38, lean: 16)
        .Hands(1.0, 0.2, 1.06, 0.18).Hands(1.38, 0.14, 1.16, 0.48);

    private static Motion Aim() => Loop("crew_aim", 3.0, BothHands(0.17f, 1.22f, 0.40f))
        .Hips(0, lean: 8).Hips(1.5, lean: 11, turn: 3)
        .Look(0, down: 2).Look(1.5, down: 4, tilt: -6);

    private static Motion Crank()
    {
        const int keys = 8;
        const double seconds = 1.6;
        var motion = Loop("crew_crank", seconds, BothHands(0.1f, 1.2f, 0.4f));
        for (int key = 0; key < keys; key++)
        {
            (double sin, double cos) = Math.SinCos(Math.Tau * key / keys);
            double time = seconds * key / keys;
            motion.Hands(time, 0.1, 1.16 + 0.12 * cos, 0.36 + 0.09 * sin).Hips(time, lean: 12 + 7 * sin)
                .Weight(time, up: 0.03 * cos - 0.03);
        }

        return motion.Look(0, down: 20);
    }

    private static Motion CarryLoad() =>
        Loop("carry_load", 2.0,
            new Stance(Gear.None, BothHands(0.2f, 1.06f, 0.30f).Body.Feet(0.24, 10) with { Hips = default, Chest = default }))
            .Chest(0, lean: -4);

    private static Motion CarryPole() => Loop("carry_pole", 2.0, Stances.Relaxed with
    {
        Body = Stances.Relaxed.Body with { RightHand = Stances.Hand(new(0.28f, 1.16f, 0.26f), Vector3.UnitY) },
    });

    private static Motion Sweep() => Loop("sweep", 1.4, Stances.Greatsword with { Gear = Gear.None })
        .Hips(0, lean: 8).Chest(0, lean: 10, turn: 8).Chest(0.7, lean: 10, turn: -14).Look(0, down: 30)
        .Hand(Side.Right, 0, at: (0.16, 0.96, 0.30), along: (0.25, -0.6, 0.8))
        .Hand(Side.Right, 0.7, at: (0.02, 0.96, 0.32), along: (-0.2, -0.6, 0.8));

    private static HumanMotion Loop(string name, double seconds, Stance stance) => new(name, seconds, stance, loops: true);

    private static Stance BothHands(float apart, float height, float ahead) => Braced with
    {
        Body = Braced.Body with
        {
            LeftHand = Stances.Hand(new(-apart, height, ahead), new(0.4f, 1, 0)),
            RightHand = Stances.Hand(new(apart, height, ahead), new(-0.4f, 1, 0)),
        },
    };

    private static HumanMotion Hands(this HumanMotion motion, double time, double apart, double height, double ahead) => motion
        .Hand(Side.Left, time, at: (-apart, height, ahead), along: (0.4, 1, 0))
        .Hand(Side.Right, time, at: (apart, height, ahead), along: (-0.4, 1, 0));
}
