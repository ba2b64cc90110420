using Oathfield.Scenes;
using static EnumWeaponLocalType;

namespace Oathfield.Tests;

public sealed class StrikeTimingTests
{
    private const int MostTicksApart = 3;

    /// <summary>Half the breadth of a man as he is drawn; the capsule that takes his blows is wider.</summary>
    private const float Girth = 0.25f;

    /// <summary>A blade that only grazes him has arrived when it is this near to its nearest.</summary>
    private const float Graze = 0.1f;

    [Theory]
    [InlineData(Shown.Baked, false)]
    [InlineData(Shown.Baked, true)]
    [InlineData(Shown.Animator, false)]
    [InlineData(Shown.Animator, true)]
    public void AWoundComesWhenTheBladeIsSeenToArrive(Shown shown, bool mounted)
    {
        using var field = new Skirmish(shown);
        var target = field.Add(new Recruit(hand), 1, z: 5);
        var wrong = new List<string>();
        for (var kind = mounted ? sword : hand; kind <= spear_big; kind++)
        {
            var man = field.Add(new Recruit(kind) { Horse = mounted }, 0);
            field.Settle();
            target.health = target.health_max = 1_000_000;
            foreach (var (number, swing) in man.current_weapon.kick_type.direction.Index().Skip(1))
            {
                foreach (float beyondReach in new[] { 0.15f, 0.3f })
                {
                    int? early = TicksEarly(field, man, target, number, beyondReach);
                    if (early is not (>= -MostTicksApart and <= MostTicksApart))
                    {
                        wrong.Add($"{kind} {swing.name} at reach + {beyondReach}: {(early is null ? "missed" : $"{early} ticks early")}");
                    }
                }
            }

            if (mounted)
            {
                man.script_horse!.Entity.Destroy();
            }

            man.DestroyObject();
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>By how many ticks the wound comes before the blade; nothing when the swing misses.</summary>
    private static int? TicksEarly(Skirmish field, sc_man man, sc_man target, int swing, float beyondReach)
    {
        // A rider strikes down at a man on his sword side.
        var (bearing, pitch) = man.script_horse.Alive() ? (60, 25) : (0, 0);
        float distance = MathF.Max(man.current_weapon.info.info[1] + beyondReach, 0.82f);
        var way = Vector3.Transform(Vector3.Forward, Quaternion.FromEuler(0, bearing, 0));
        target.SetPosition(man.Entity.Position.Flat + way * distance, false);
        field.Play(1, Aim);

        var (gaps, health, wound) = (new List<float>(), target.health, -1);
        man.stamina = man.stamina_max;
        man.Kick(swing);
        field.Until(() => man.kick_index == 0, 3, () =>
        {
            Aim();
            wound = wound < 0 && target.health < health ? gaps.Count : wound;
            gaps.Add(Gap(man, target));
        });

        // Before the blow has gathered, the guard may point at him too.
        var blow = Fencing.Blows[man.current_weapon.kick_type.direction[swing].animation - 1];
        int poised = (int)(blow.Poised * Time.TicksPerSecond) - MostTicksApart;
        float nearest = gaps.Skip(poised).Min();
        return wound < 0 ? null : gaps.FindIndex(poised, gap => gap <= (nearest > 0 ? nearest + Graze : 0)) - wound;

        void Aim()
        {
            man.Fight(true);
            man.RotateVer(pitch, 0);
            man.RotateHor(bearing);
        }
    }

    /// <summary>Metres between the line from fist to point and the target's body, negative within it.</summary>
    private static float Gap(sc_man man, sc_man target)
    {
        const int Points = 20;
        var blade = man.weapon_controller!.Entity;
        float length = man.current_weapon.kick_type.local_type == hand ? 0.05f : man.current_weapon.info.info[1];
        return Enumerable.Range(0, Points + 1).Min(point =>
        {
            var place = blade.Position + blade.Forward * (length * point / Points) - target.Entity.Position;
            return Vector3.Distance(place, Vector3.Up * Math.Clamp(place.Y, Girth, 1.8f - Girth)) - Girth;
        });
    }
}
