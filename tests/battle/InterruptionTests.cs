/*
 * Mixes fighters of each weapon, some mounted or shielded, with loose horses, and moves the camera
 * about while they fight. On each step Follow notes when a soldier entered a blow, the end of a
 * shot, a flinch or a climb, and fails if he stays in it too long.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class InterruptionTests
{
    private const int LongestStateTicks = 10 * Time.TicksPerSecond;

    /// <summary>Every change of view hands running blows, flinches and climbs from one way of resolving them to another.</summary>
    [Theory]
    [InlineData(Shown.Baked)]
    [InlineData(Shown.Animator)]
    public void NobodyHangsInABlowAFlinchOrAClimbWhileTheCameraComesAndGoes(Shown shown)
    {
        using var field = new Skirmish(shown);
        var weapons = Enum.GetValues<EnumWeaponLocalType>();
        // Each weapon is dealt four times. Odd and even numbers form the two teams, 24 apart, with
        // a row of loose horses behind each.
        for (int i = 0; i < weapons.Length * 4; i++)
        {
            var recruit = new Recruit(weapons[i % weapons.Length]) { Bot = true, Shield = i % 3 == 0, Horse = i % 5 == 0 };
            field.Add(recruit, team: i % 2, z: i % 2 * 24 - 12, x: i - 22);
            field.AddHorse(new Vector3(i * 2 - 44, 0, i % 2 * 32 - 16));
        }

        float[] distances = [8, 45, 90, -60, -6];
        var since = new Dictionary<(sc_man, string), int>();
        HashSet<string> met = [];
        field.Play(90, () =>
        {
            if (Time.Frame % 23 == 0)
            {
                DrillGroundScene.Watch(Vector3.Zero, 90, Rand.Pick(distances));
            }

            foreach (var man in field.Game.man)
            {
                Follow(man, "blow", man.kick_index != 0 && !man.shoot);
                Follow(man, "end of a shot", man.kick_index != 0 && man.shoot);
                Follow(man, "flinch", man.hit);
                Follow(man, "climb", man.doing != EnumDoing.none);
            }
        });
        // All four states must have occurred, or the test would pass without having watched them.
        Assert.Equal(4, met.Count);

        void Follow(sc_man man, string state, bool holds)
        {
            if (!holds)
            {
                since.Remove((man, state));
                return;
            }

            met.Add(state);
            // TryAdd keeps the first frame of an unbroken state; leaving the state removes the
            // entry, so the count starts anew.
            since.TryAdd((man, state), Time.Frame);
            Assert.True(Time.Frame - since[(man, state)] < LongestStateTicks, $"{man.player_name} hangs in a {state} ({man.doing}).");
        }
    }
}
