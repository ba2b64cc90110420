/*
 * Places the castle's walls, raised ward, bailey and slopes, and plans the peaceful visit to the
 * same place. BuildPlace sets the solid pieces through Site and Ramparts, and PlanVisit lays
 * people, plots and streets over them by coordinates of its own. The two are tied only by matching
 * numbers, so a building moved in one must be moved in the other. WardDepth and
 * Towers.TerraceHeight fix the ward for both, and IsVisited chooses between peace and siege in the
 * bailey.
 */
using Oathfield.Art.Models.Kit;
using Oathfield.Engine.Rendering;
using static Oathfield.Scenes.Stretch;

namespace Oathfield.Scenes;

/// <summary>A castle on a spur: six towers round a bailey, and the keep on a raised ward behind it.</summary>
[Scene(nameof(EnumScene.Castle), (int)EnumScene.Castle)]
public sealed class CastleScene : FortressScene
{
    /// <summary>
    /// The z of the terrace's own placing. Its front edge is taken to be 13 nearer the gate, at z =
    /// 45, where PlanVisit steps up to the terrace and BuildWard hangs the lower ivy.
    /// </summary>
    private const float WardDepth = 58;

    private static readonly LevelGround Spur = new FortressLand(new(0, 30), new(56, 56), Drop: 13, Seed: 31, Trodden).Ground("castle");

    /// <summary>The eastern towers from the front to the back; the western ones mirror them.</summary>
    private static readonly Vector2[] Corners = [new(38, 0), new(47, 46), new(25, 78)];

    protected override LevelGround Ground => Spur;

    protected override Vector3 Muster => new(0, 0, 26);

    protected override float FlagLine => 24.5f;

    protected override float RushLine => -21;

    protected override int[] DefenceLevels => [1, 1, 2, 0];

    protected override void BuildPlace()
    {
        BuildWalls();
        BuildWard();
        BuildBailey();
        DressSlopes();
    }

    /// <summary>
    /// The second group stands at z = 46.5, just past the terrace's edge at 45, and so needs
    /// TerraceHeight; the other two stand on the bailey's ground.
    /// </summary>
    protected override IEnumerable<Vector3> YardPosts() =>
    [
        .. Ranks(new Vector3(0, 0, 7), files: 6, ranks: 3),
        .. Ranks(new Vector3(0, Towers.TerraceHeight, 46.5f), files: 5, ranks: 1),
        .. Ranks(new Vector3(0, 0, 14), files: 15, ranks: 13),
    ];

    protected override Visit PlanVisit()
    {
        // Spur.Height knows nothing of the terrace, which is a placed piece, so walkers beyond z =
        // 45 are given its height instead.
        var visit = new Visit(Game, Site, (x, z) => z > WardDepth - 13 ? Towers.TerraceHeight : Spur.Height(x, z), strollers: 12);
        visit.Arrive(start: new(0, 11), gate: new(0, 2));
        // These points lie a few metres on the yard side of the houses set in BuildBailey: plot
        // (-24, 37) belongs to the cottage at (-26, 38), and the tavern's (23, 35) to the house at
        // (27, 36).
        visit.Houses(plots: [new(29, 11), new(-29, 11), new(-24, 37), new(-26, 52), new(27, 52)], tavern: new(23, 35));
        visit.Hall(new(0, 54));
        visit.Smithy(new(13.6f, 56));
        visit.Arena(new(-11.5f, 38));
        visit.Street(new(0, 8), new(0, 17), new(0, 25), new(0, 32), new(0, 49));
        // This loop leaves the main street at (0, 8) and returns at (0, 32), and the next line
        // links it back at (0, 25). The shared points are repeated exactly, so move them together.
        visit.Streets(new(0, 8), new(9, 12), new(10, 22), new(9, 31), new(0, 32));
        visit.Streets(new(10, 22), new(0, 25));
        visit.Guards(new(0, 5), apart: 3.4f, yaw: 0);
        visit.Guards(new(0, 53), apart: 2.2f, yaw: 180);
        visit.Gossips(new(-14.5f, 26.5f), new(4.6f, 13.6f), new(18, 34), new(-8, 50));
        SetOutBailey(visit.Square);
        return visit;
    }

    private static void SetOutBailey(MarketDay yard)
    {
        yard.Put(
            (MarketDay.Baker, 5.8f, 19.4f, -105), (MarketDay.Barrow, 5.2f, 28, 60), (Market.Pell, -5, 14.5f, 120),
            (Market.Pell, -6.4f, 17, 110), (Market.Pell, -4.8f, 19.4f, 130), (Camp.Rack, -5.2f, 28, 170),
            (MarketDay.Potter, 9.6f, 36, -150), (Market.Washing, -19.5f, 26, 70), (Market.Bench, -14.6f, 32.6f, 140),
            (Market.DryingCloth, 13.6f, 24.5f, 80));
        yard.Pennons(new(-3.7f, 21.4f), new(3.7f, 21.8f));
        yard.Pennons(new(-3.7f, 34.6f), new(3.7f, 34.6f));
        yard.Hitch(-13.6f, 21, -90);
        yard.Fold("pig", 14.6f, 13.4f, 80);
        yard.Fowl("hen", -4, 12.5f);
        yard.Fowl("goose", 13, 31);
    }

    /// <summary>
    /// Nothing is worn in front of z = -3. Elsewhere the wear fades as Beyond rises from 0 to 9,
    /// and the path within 5 of the middle line gets a full 1 more than the ground past 12.
    /// </summary>
    private static float Trodden(float x, float z) =>
        Maths.Ease(9, 0, FortressLand.Beyond(x, z, new Vector2(0, 20), new Vector2(25, 17))) * (z < -3 ? 0 : 1)
        * (0.45f + Noise.Smooth(x / 9, z / 9, 4) + Maths.Ease(12, 5, MathF.Abs(x)));

    private static Vector2 West(Vector2 corner) => new(-corner.X, corner.Y);

    private void BuildWalls()
    {
        var (front, flank, rear) = (Corners[0], Corners[1], Corners[2]);
        // The six curtains form one closed circuit, each starting at the corner where the last
        // ended, from the eastern front tower by way of the west. The gatehouse is the middle one
        // of seven stretches, in line with the visit's gate at x = 0. The eastern walls are walked
        // the opposite way to the western ones, so they list the same stretches in reverse, with
        // Stairs and StairsBack exchanged. Keep that when changing one side, or the castle loses
        // its symmetry.
        Ramparts.Curtain(front, West(front), Plain, Bastion, BreachBack, Gatehouse, Breach, Bastion, Plain);
        Ramparts.Curtain(West(front), West(flank), Plain, Bastion, StairsBack, Postern, Plain);
        Ramparts.Curtain(West(flank), West(rear), Roofed, Stairs, Plain);
        Ramparts.Curtain(West(rear), rear, Roofed);
        Ramparts.Curtain(rear, flank, Plain, StairsBack, Roofed);
        Ramparts.Curtain(flank, front, Plain, Postern, Stairs, Bastion, Plain);
        foreach (int side in (int[])[-1, 1])
        {
            Ramparts.Tower(side * front.X, front.Y, height: 15);
            Ramparts.Tower(side * flank.X, flank.Y, height: 14, roofed: false);
            Ramparts.Tower(side * rear.X, rear.Y, height: 19);
        }
    }

    private void BuildWard()
    {
        // Pieces on the ward need this height given outright. The terrace itself and the two small
        // ivies on its front wall are placed without it.
        const float y = Towers.TerraceHeight;
        Site.Put(Towers.Terrace, 0, WardDepth, 180);
        Site.Put(Towers.Keep, new Vector3(0, y, WardDepth + 4), 180);
        Site.Put(Houses.Of(10, 13, floors: 3, variant: 5, gableFront: true), new Vector3(13.6f, y, WardDepth + 5), 180);
        Site.Put(Towers.Round(3.6f, 24), new Vector3(-11, y, WardDepth + 6));
        Site.Put(Clutter.Tree, new Vector3(-15, y, WardDepth - 6));
        Site.Put(Clutter.Barrels, new Vector3(16, y, WardDepth - 3));
        Site.Put(Clutter.Banner, new Vector3(-5.5f, y, WardDepth - 11));
        Site.Put(Clutter.Banner, new Vector3(5.5f, y, WardDepth - 11));
        Site.Put(Trimmings.Ivy(13), new Vector3(-4.6f, y, WardDepth - 3.7f), 180);
        Site.Put(Trimmings.Ivy(4), -17.5f, WardDepth - 13, 180);
        Site.Put(Trimmings.Ivy(4), 9, WardDepth - 13, 180);
    }

    private void BuildBailey()
    {
        Site.Put(Clutter.Paving(6, 35), 0, 19.5f);
        Site.Put(Houses.Of(11, 7, floors: 2, variant: 2), 27, 36, -100);
        Site.Put(Houses.Shed, 25, 21, -80);
        Site.Put(Houses.Cottage(1), -26, 38, 110);
        Site.Put(Houses.Shed, -25, 22, 80);
        Site.Put(Houses.Town(3), -29, 54, 125);
        var cottage = Site.Put(Houses.Cottage(2), 29, 54, -125);
        // Only a siege sets the cottage alight; a visit finds it whole, as it is one of the
        // visit's plots.
        if (!IsVisited)
        {
            Site.Kindle(cottage, "conflagration", height: 4.6f);
        }

        // In peace, cottages stand where a siege has the garrison's tents.
        Site.Put(IsVisited ? Houses.Cottage(0) : Camp.Tent, 31.5f, 11, -100);
        Site.Put(IsVisited ? Houses.Cottage(3) : Camp.Tent, -31.5f, 11, 100);
        Site.Kindle(Site.Put(Camp.Hearth, -17, 20), "fire", height: 0.3f);
        (KitPiece Piece, float X, float Z, float Yaw)[] clutter =
        [
            (Clutter.Well, -16, 30, 20), (Clutter.Cart, 17, 28, -30), (Clutter.Haystack, 23, 13.5f, 0), (Clutter.Woodpile, -22, 31, 95),
            (Clutter.Barrels, -22, 15, 0), (Clutter.Crates, -20.2f, 14.2f, 30), (Clutter.Barrels, 21.5f, 42.5f, 10),
            (Clutter.Crates, 6.5f, 43.5f, 0), (Clutter.Barrels, -6.3f, 43.6f, 0), (Clutter.Butt, -17, 43, 180),
            (Clutter.Butt, -14.5f, 43, 180),
            (Clutter.Butt, -9.5f, 43, 180), (Clutter.Stall(2), 16, 41, 190), (Clutter.Tree, 34, 46, 0),
            (Clutter.Crates, 31, 3.6f, 0), (Clutter.Barrels, -31, 3.6f, 0), (Clutter.Bush, -21, 45, 0), (Clutter.Bush, -34, 46, 0),
            (Trimmings.Gonfalon, -5.8f, 36.6f, 0), (Trimmings.Gonfalon, 5.8f, 36.6f, 0), (Camp.Rack, -14.5f, 14, 70),
            (Camp.Rack, 15, 19, -80), (Camp.Shot, 18.5f, 6.6f, 0),
            (Camp.Timberyard, -20, 8.4f, 4), (Trimmings.Planter, 11, 44.4f, 0), (Clutter.Tree, -33.5f, 27, 70),
        ];
        Array.ForEach(clutter, thing => Site.Put(thing.Piece, thing.X, thing.Z, thing.Yaw));
    }

    private void DressSlopes()
    {
        for (int i = 0; i < 70; i++)
        {
            // Turns up to 135 either way from straight back, if the noise runs from 0 to 1, which
            // leaves a quarter of the circle open on the gate's side.
            var way = Quaternion.FromEuler(0, (Noise.At(i, 1) - 0.5f) * 270, 0) * Vector3.Forward;
            // Dividing by the larger part moves the point from a circle onto a square, to follow
            // the square spur centred on z = 30. At 45 degrees and the least distance, 62, the
            // piece lands at (62, 92), outside the spur's 56.
            var at = way / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) * (62 + 24 * Noise.At(i, 2)) + Vector3.Forward * 30;
            // One in five is a tree; the rest alternate between rock and bush. Turning by i * 67
            // keeps neighbours from facing alike.
            Site.Put(i % 5 == 0 ? Clutter.Tree : i % 2 == 0 ? Clutter.Rock : Clutter.Bush, at.X, at.Z, i * 67);
        }

        // The spur's bare shoulders, all round but for the side of the gate.
        for (int i = 0; i < 30; i++)
        {
            // Dividing by 29 makes the first and last of the 30 outcrops fall exactly on -128 and
            // 128 degrees, evenly spaced between.
            var way = Quaternion.FromEuler(0, (i / 29f - 0.5f) * 256, 0) * Vector3.Forward;
            // The same square as above, in three rings that take turns at 67, 73 and 79.
            var at = way / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) * (67 + i % 3 * 6) + Vector3.Forward * 30;
            Site.Put(Landmarks.Outcrop, at.X, at.Z, i * 113);
        }
    }
}
