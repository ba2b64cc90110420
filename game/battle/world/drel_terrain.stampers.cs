using Stamps = System.Collections.Generic.List<drel_terrain.ClassLandscapeShadowStamp>;

// Other ways to lay a stamp, for authors to compare. All take positions in pixels; the game itself uses none of them.
public partial class drel_terrain
{
    /// <summary>One picture that must lie wholly on the map. The angle is in radians.</summary>
    public void ChangeShadowMap2(
        Texture? stampTexture, int position_x, int position_y, int stampWidth, int stampHeight, float rotationAngle)
    {
        if (shadow_map is not { } map || stampTexture is null)
        {
            return;
        }

        var (left, bottom) = (position_x - stampWidth / 2, position_y - stampHeight / 2);
        if (left < 0 || bottom < 0 || left + stampWidth > map.Width || bottom + stampHeight > map.Height)
        {
            Log.Warning("Stamp size and position exceed the boundaries of the temporary texture.");
            return;
        }

        ChangeShadowMap(stampTexture, position_x, position_y, stampWidth, stampHeight, rotationAngle);
    }

    /// <summary>Centred, at the picture's own opacity.</summary>
    public void ChangeShadowMap2(Stamps? _stamps) =>
        DrawAll(_stamps, inPercent: false, tested: true, stamp => DrawCentred(stamp with { Alpha = 1 }));

    /// <summary>The box begins as far back as the stamp's furthest corner lies from its pivot.</summary>
    public void ChangeShadowMap4(Stamps? _stamps) => DrawAll(_stamps, inPercent: false, tested: false, stamp =>
    {
        int reach = (int)Vector2.Max(Vector2.Abs(stamp.Pivot), Vector2.Abs(new Vector2(stamp.Width, stamp.Height) - stamp.Pivot)).Length();
        DrawBox(stamp, stamp.X - reach, stamp.Y - reach, stamp.Width, stamp.Height, stamp.Pivot, stamp.Pivot);
    });

    public void ChangeShadowMap5(Stamps? _stamps) =>
        DrawAll(_stamps, inPercent: false, tested: false, stamp => DrawAtPivot(stamp, 1, cutAt: 0));

    /// <summary>In a square as wide as the stamp's diagonal.</summary>
    public void ChangeShadowMap6(Stamps? _stamps) => DrawAll(_stamps, inPercent: false, tested: false, stamp =>
    {
        int side = Maths.CeilToInt(new Vector2(stamp.Width, stamp.Height).Length());
        DrawBox(stamp, stamp.X - side / 2, stamp.Y - side / 2, side, side, stamp.Pivot, stamp.Pivot);
    });

    public void ChangeShadowMap7(Stamps? _stamps) =>
        DrawAll(_stamps, inPercent: false, tested: true, stamp => DrawAtPivot(stamp, 2, cutAt: 2));

    /// <summary>Carries each pixel of the stamp to the map, which can leave gaps.</summary>
    public void ChangeShadowMap8(Stamps? _stamps) =>
        DrawAll(_stamps, inPercent: false, tested: false, stamp => ForEachPixel(stamp, (x, y, turned) =>
        Blend(stamp.X + Maths.FloorToInt(turned.X), stamp.Y + Maths.FloorToInt(turned.Y), stamp.At(x, y), stamp.Alpha)));

    /// <summary>What falls outside the stamp moves back by its whole size.</summary>
    public void ChangeShadowMap9(Stamps? _stamps) => DrawFolded(_stamps, (at, size) => at < 0 ? size : at >= size ? -size : 0);

    /// <summary>What falls outside the stamp moves back by as much as it lies outside.</summary>
    public void ChangeShadowMap10(Stamps? _stamps) => DrawFolded(_stamps, (at, size) => Math.Clamp(at, 0, size - 1) - at);

    public void ChangeShadowMapC(Stamps? _stamps) =>
        DrawAll(_stamps, inPercent: false, tested: true, stamp => DrawAtPivot(stamp, 1, cutAt: 1));

    public void ChangeShadowMapC2(Stamps? _stamps) => DrawAll(_stamps, inPercent: false, tested: true, stamp =>
        DrawBox(stamp, stamp.X - stamp.Width, stamp.Y - stamp.Height, stamp.Width * 2, stamp.Height * 2, stamp.Pivot, stamp.Pivot,
            cutAt: 0));

    /// <summary>Marks each position with a dark square that has the picture in its first quarter.</summary>
    public void ChangeShadowMapS(Stamps? _stamps) => DrawAll(_stamps, inPercent: false, tested: true, stamp =>
    {
        const int half = LooseStampSize;
        const float darkening = 0.8f;
        stamp = stamp with { Width = half, Height = half };
        for (int i = 0; i < half * half * 4; i++)
        {
            var (y, x) = Math.DivRem(i, half * 2);
            bool isPicture = x < half && y < half;
            Blend(stamp.X - half + x, stamp.Y - half + y, isPicture ? stamp.At(x, y) : Color.Black, isPicture ? stamp.Alpha : darkening);
        }
    });

    /// <summary>Visits each pixel of a stamp, with its offset from the pivot after turning.</summary>
    private static void ForEachPixel(Stamp stamp, Action<int, int, Vector2> visit)
    {
        var turn = MathF.SinCos(stamp.Angle * Maths.DegToRad);
        for (int i = 0; i < stamp.Width * stamp.Height; i++)
        {
            var (y, x) = Math.DivRem(i, stamp.Width);
            visit(x, y, Turned(new Vector2(x, y) - stamp.Pivot, turn));
        }
    }

    private void DrawAtPivot(Stamp stamp, int times, int cutAt) => DrawBox(
        stamp, stamp.X - (int)stamp.Pivot.X, stamp.Y - (int)stamp.Pivot.Y, stamp.Width * times, stamp.Height * times, stamp.Pivot,
            stamp.Pivot, cutAt);

    private void DrawFolded(Stamps? stamps, Func<int, int, int> shift) => DrawAll(stamps, inPercent: false, tested: true, stamp =>
        ForEachPixel(stamp, (x, y, turned) =>
        {
            var (fromX, fromY) = (Maths.FloorToInt(stamp.Pivot.X + turned.X), Maths.FloorToInt(stamp.Pivot.Y + turned.Y));
            Blend(
                stamp.X - (int)stamp.Pivot.X + x + shift(fromX, stamp.Width),
                stamp.Y - (int)stamp.Pivot.Y + y + shift(fromY, stamp.Height),
                stamp.At(fromX, fromY),
                stamp.Alpha);
        }));
}
