/*
 * Measures mounted and foot combat and writes the results as a text table, asserting nothing
 * itself. For both ways of showing soldiers and each weapon kind from sword to spear_big, a fresh
 * Skirmish sets a rider against a man on foot. The rider first strikes at the man from four
 * bearings, then the man strikes at the rider from three places. A last Skirmish adds the figures
 * of the first nine French units, and the file is written only once all of this has run.
 */
using Oathfield.Scenes;
using static EnumWeaponLocalType;
namespace Oathfield.Tests;
public sealed class ZRide
{
    [Fact]
    public void Reach()
    {
        var o = new System.Text.StringBuilder();
        foreach (var shown in new[]{Shown.Baked, Shown.Animator})
        for (var kind = sword; kind <= spear_big; kind++)
        {
            using var f = new Skirmish(shown);
            var r = f.Add(new Recruit(kind){Horse=true}, 0);
            var t = f.Add(new Recruit(kind), 1, 5);
            f.Settle();
            var reach = r.current_weapon.info.info[1];
            o.Append($"{shown,-9}{kind,-10} {reach:0.0} y={r.Entity.Position.Y:0.00} z={r.Entity.Position.Z:0.00} rider:");
            var horse = r.script_horse!;
            foreach (var bearing in new[]{30, 60, 90, -60})
            {
                o.Append($" {bearing}:");
                // Strokes are numbered from 1 here, so entry 0 of the direction array gets no
                // column.
                for (int s = 1; s < r.current_weapon.kick_type.direction.Length; s++)
                {
                    // Refilled before each stroke, so that an earlier hit cannot show up as an X
                    // for this one.
                    t.health = t.health_max = 1000000; r.stamina = 100;
                    horse.Entity.Position = default; horse.rigid_body.Velocity = default;
                    // The man stands 0.3 beyond the weapon's reach, but at bearing 30 never closer
                    // than 1.7: a reach of 1.2 gives 1.7 there and 1.5 elsewhere.
                    t.SetPosition(Quaternion.FromEuler(0, bearing, 0) * Vector3.Forward * MathF.Max(reach + 0.3f, bearing==30?1.7f:0), false);
                    var a = Quaternion.Look(t.Entity.Position - r.Entity.Position).Euler;
                    f.Play(1, () => { r.Fight(false); r.RotateVer(a.X, a.Y); });
                    f.Attack(r, s);
                    o.Append(t.health < t.health_max ? "X" : ".");
                }
            }
            o.Append("  foot:");
            foreach (var z in new[]{-0.8f, 0, 1.2f})
            {
                o.Append(' ');
                for (int s = 1; s < t.current_weapon.kick_type.direction.Length; s++)
                {
                    r.health = r.health_max = horse.health = 1000000; t.stamina = 100;
                    // Places the man to the rider's right, behind, level or ahead by z, and turns
                    // him to face the horse.
                    t.SetPosition(new Vector3(reach + 0.35f, 0, z), false); t.Entity.Euler = new(0, -90, 0);
                    f.Play(0.5f, () => t.Fight(false));
                    f.Attack(t, s);
                    // The rider is looked at first, so H means that the horse alone was hurt.
                    o.Append(r.health < r.health_max ? "R" : horse.health < 1000000 ? "H" : ".");
                }
            }
            o.AppendLine();
        }
        using (var f = new Skirmish())
            foreach (var u in sc_info.instance.clan[(int)EnumClanName.France].units.Take(9))
            {
                var m = f.Game.CreateUnit(u, 1, 0, Vector3.Right * u.type * 3, default, false, 0, null, 2, false, true); f.Play(0.1f);
                o.AppendLine($"{u.name} L{u.level} hp {m.health} armor {m.armor} dmg {m.CalculateDamage(1)} speed {m.speed} stamina {m.stamina} cost {m.current_weapon.info.info[2]} shield {m.shield_health}");
            }
        File.WriteAllText("/tmp/sold/ride.txt", o.ToString());
    }
}
