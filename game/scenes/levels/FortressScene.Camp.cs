using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

// The besiegers' side of the field: their works, their camp, and what the siege has made of the land between.
public abstract partial class FortressScene
{
    /// <summary>Half the width of the ground on which the army and its catapults are drawn up; nothing is built there.</summary>
    private const float Parade = 27;

    private void Ravage()
    {
        for (int i = 0; i < 64; i++)
        {
            Site.Put(Ravages.Litter, (Noise.At(i, 7) - 0.5f) * 100, -9 - Noise.At(i, 8) * 42, (Noise.At(i, 9) - 0.5f) * 40);
        }

        Site.Kindle(Site.Put(Ravages.Ruin, -52, -28, 24), "conflagration", height: 1);
        Site.Kindle(Site.Put(Ravages.Ruin, 53, -34, -50), "smoke", height: 1);
        Site.Put(Ravages.DeadTree, -45, -21);
        Site.Put(Ravages.DeadTree, 57, -42, 120);
    }

    /// <summary>The holders' works at the gate: stakes before the walls, and behind the gate a last line.</summary>
    private void GuardGate(int side)
    {
        Site.Kindle(Site.Put(Ravages.Brazier, side * 3.6f, 2.7f), "fire", height: 1.2f);
        Site.Put(Camp.Barricade, side * 8.6f, 10.4f, 180 + side * 22);
        Site.Put(Camp.Rack, side * 6.2f, 2.7f);
        var sconce = Site.Put(Trimmings.Sconce, new Vector3(side * Towers.GateWidth / 2, 2.5f, -0.6f), -90 * side);
        Site.Kindle(sconce.AddChild("Flame", Trimmings.Flame), "torch", height: 0);
        for (float x = 12f; x < Ramparts.Bastions.Max(bastion => bastion.Position.X); x += 4.6f)
        {
            if (!IsInLane(x - 3) && !IsInLane(x + 3))
            {
                Site.Put(Clutter.Stakes, side * x, -10 - Noise.At((int)x, side), 180 + (Noise.At((int)x, 3) - 0.5f) * 24);
            }
        }
    }

    private void PitchCamp()
    {
        Site.ForAttackers = true;
        for (var (i, x) = (0, -46.2f); x < 47; i++, x += 4.2f)
        {
            if (!IsInLane(x - 1) && !IsInLane(x + 1))
            {
                Site.Put(i % 3 == 2 ? Camp.Gabions : Clutter.Mantlet, x, ShootingLine + Noise.At(i, 1), (Noise.At(i, 2) - 0.5f) * 20);
            }
        }

        foreach (int side in (int[])[-1, 1])
        {
            PitchWing(side);
            PitchRear(side);
        }

        Site.ForAttackers = false;
    }

    /// <summary>Beside the parade: the engineers' stores, and streets of tents behind a palisade.</summary>
    private void PitchWing(int side)
    {
        (KitPiece Piece, float X, float Z, float Yaw)[] things =
        [
            (Trimmings.Gonfalon, 8.4f, -42.6f, 0), (Clutter.Banner, Parade, -76, 0), (Camp.Shot, Parade + 1, -84, 0),
            (Camp.Shot, Parade + 2.4f, -86.4f, 40), (Camp.Rack, Parade + 1, -91, -90), (Camp.Timberyard, Parade + 2.5f, -100, 80),
            (Clutter.Cart, 42, -78, 70), (Camp.Lookout, 54, -66, 10), (Clutter.Haystack, 62, -92, 0), (Clutter.Barrels, 57, -71, 0),
            (Clutter.Stakes, 54, -50, 0), (Clutter.Stakes, 59, -52, 24), (Clutter.Stakes, 64, -57, 48),
        ];
        Array.ForEach(things, thing => Site.Put(thing.Piece, side * thing.X, thing.Z, side * thing.Yaw));
        for (int i = 0; i < 7; i++)
        {
            // A quarter of a ring, in steps of one length of palisade.
            var (sin, cos) = MathF.SinCos((i + 0.5f) * Camp.PalisadeLength / 26);
            Site.Put(Camp.Palisade, side * (50 + 26 * sin), -88 + 26 * cos, side * MathF.Asin(sin) * Maths.RadToDeg);
        }

        for (int i = 0; i < 15; i++)
        {
            var (row, file) = Math.DivRem(i, 3);
            var (x, z) = (38 + file * 8.5f + Noise.At(i, side), -85 - row * 6.5f - Noise.At(i, side, 1));
            if (i % 7 == 4)
            {
                LightFire(side * x, z);
            }
            else
            {
                Site.Put(i % 5 == 3 ? Clutter.Pavilion : Camp.Tent, side * x, z, -90 * side + (Noise.At(i, side, 2) - 0.5f) * 30);
            }
        }
    }

    /// <summary>The lords' pavilions, on both sides of the road.</summary>
    private void PitchRear(int side)
    {
        KitPiece[] gear = [Trimmings.Gonfalon, Camp.Rack, Clutter.Barrels, Clutter.Banner, Clutter.Crates];
        for (int i = 0; i < 5; i++)
        {
            var (x, z) = (side * (8.5f + i * 6.4f), TentLine - i % 2 * 7);
            Site.Put(Clutter.Pavilion, x, z, -side * (10 + i * 8), i % 3 == 1 ? TentDyes[(i + side + 1) % TentDyes.Length] : null);
            Site.Put(gear[i], x - side * 3, z + 4);
        }

        LightFire(side * 16, TentLine + 2);
    }

    private void LightFire(float x, float z) => Site.Kindle(Site.Put(Camp.Hearth, x, z), "fire", height: 0.3f);
}
