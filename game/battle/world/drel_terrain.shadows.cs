using System.Globalization;

// The shade under trees, bushes and rocks, stamped into one picture that lies over all the ground.
public partial class drel_terrain
{
    private const string OutsideTheMap = "Stamp position exceeds the boundaries of the shadow map.";
    private const float StampAlpha = 0.4f;
    private const int LooseStampSize = 32;

    /// <summary>A stamp's width and height count in these parts of the map.</summary>
    private const int StampUnits = 16;

    public static int Mod(int a, int b) => a % b < 0 ? a % b + b : a % b;

    /// <summary>The box that holds a picture turned by so many degrees.</summary>
    public static Vector2 GetRotatedImageSize(float width, float height, float rotationAngle)
    {
        var (sin, cos) = MathF.SinCos(rotationAngle * Maths.DegToRad);
        return new Vector2(MathF.Abs(cos * width) + MathF.Abs(sin * height), MathF.Abs(sin * width) + MathF.Abs(cos * height));
    }

    /// <summary>Where a pivot, in pixels of the upright picture, lies in that box.</summary>
    public static Vector2 GetRotatedPivot(float width, float height, Vector2 originalPivot, float rotationAngle) =>
        GetRotatedImageSize(width, height, rotationAngle) / 2
        - Turned(new Vector2(width, height) / 2 - originalPivot, MathF.SinCos(rotationAngle * Maths.DegToRad));

    public void SetOptionsShadows()
    {
        SetShadowMap();
        GenerateShadows();
    }

    /// <summary>Makes a fresh map of the size that the graphics profile asks for, and gives it to the ground.</summary>
    public void SetShadowMap()
    {
        if (!settings.generate_shadows)
        {
            return;
        }

        int side = Drel.sc_settings.current_quality.shadows_texture_resolution;
        shadow_map?.Release();
        shadow_map = side <= 0
            ? null
            : Functions.GetTempTexture(settings.shadow_map, side, side) ?? Functions.CreateTempTexture(Color.White, side, side);
        foreach (var material in settings.landscape_materials)
        {
            material.SetTexture("_ShadowMap", shadow_map ?? settings.shadow_map);
        }
    }

    public void GenerateShadows()
    {
        if (settings.generate_shadows)
        {
            ChangeShadowMap(terrain_shadows);
        }
    }

    /// <summary>A place in the world in percent of the authored terrain, whatever the variant.</summary>
    public Vector2 GlobalToTexturePosPer(float x, float y, float z)
    {
        var percent = AuthoredShare(new Vector3(x, y, z)) * 100;
        return new Vector2(Wrapped(percent.X), Wrapped(percent.Y));

        static float Wrapped(float value) => value > 100 ? value - 100 : value < 0 ? value + 100 : value;
    }

    /// <summary>The map's pixel under a place in the world.</summary>
    public Vector2 GlobalToTexturePos(Vector3 _position)
    {
        var share = AuthoredShare(_position);
        return shadow_map is { } map ? new Vector2(Wrapped(share.X, map.Width), Wrapped(share.Y, map.Height)) : Vector2.Zero;

        static int Wrapped(float share, int side)
        {
            int pixel = (int)(share * side);
            if (pixel > side || pixel < 0)
            {
                Log.Info(pixel.ToString(CultureInfo.InvariantCulture));
            }

            return pixel > side ? pixel - side : pixel < 0 ? pixel + side : pixel;
        }
    }

    /// <summary>Draws stamps whose positions are in percent, each turned about its pivot.</summary>
    public void ChangeShadowMap(List<ClassLandscapeShadowStamp>? _stamps) => DrawAll(_stamps, inPercent: true, tested: true, stamp =>
    {
        var box = GetRotatedImageSize(stamp.Width, stamp.Height, stamp.Angle);
        var pivot = GetRotatedPivot(stamp.Width, stamp.Height, stamp.Pivot, -stamp.Angle);
        DrawBox(stamp, stamp.X - (int)pivot.X, stamp.Y - (int)pivot.Y, (int)box.X, (int)box.Y, pivot, stamp.Pivot);
    });

    /// <summary>Draws one picture around a pixel. The angle is in radians.</summary>
    public void ChangeShadowMap(Texture? stampTexture, int position_x, int position_y, int stampWidth, int stampHeight, float rotationAngle)
    {
        if (shadow_map is not null && stampTexture is not null && IsOnMap(position_x, position_y))
        {
            DrawCentred(
                new Stamp(stampTexture, position_x, position_y, stampWidth, stampHeight, rotationAngle * Maths.RadToDeg, default, 1));
            shadow_map.Apply();
        }
    }

    public void AddStampFromGlobalPosition(Texture stampTexture, Vector3 _position)
    {
        var pixel = GlobalToTexturePos(_position);
        ChangeShadowMap(stampTexture, (int)pixel.X, (int)pixel.Y, LooseStampSize, LooseStampSize, Rand.Range(0, 360));
    }

    /// <summary>The same for the ground below a place. Only the terrain's own height fields know where they lie on the map.</summary>
    public void AddStampFromGlobalPositionRaycast(Texture stampTexture, Vector3 _position)
    {
        const float reach = 100;
        if (!Physics.Raycast(_position, Vector3.Down, out var hit, reach, layer_mask))
        {
            Log.Warning("Raycast did not hit any mesh.");
            Log.Warning(_position.ToString("G", CultureInfo.InvariantCulture));
        }
        else if (hit.Collider is not HeightFieldCollider)
        {
            Log.Warning(hit.Collider is MeshCollider ? "Mesh does not have UV coordinates." : "Hit object is not a mesh collider.");
        }
        else if (shadow_map is { } map)
        {
            var place = GlobalToTexturePosPer(hit.Point.X, hit.Point.Y, hit.Point.Z) / 100;
            ChangeShadowMap(
                stampTexture, (int)(place.X * map.Width), (int)(place.Y * map.Height), LooseStampSize, LooseStampSize, Rand.Range(0, 360));
        }
    }

    private static Vector2 Turned(Vector2 offset, (float Sin, float Cos) turn) =>
        new(turn.Cos * offset.X - turn.Sin * offset.Y, turn.Sin * offset.X + turn.Cos * offset.Y);

    private Vector2 AuthoredShare(Vector3 place)
    {
        var authored = variant_offset + place - Entity.Position;
        return new Vector2(authored.X / width_max_x, authored.Z / width_max_z);
    }

    private void AddStamp(Entity made, Drel.ClassTerrainShadow? shadow)
    {
        var (scale, marker) = (made.LocalScale, made.Find("ShadowStamp"));
        if (marker.Alive())
        {
            var (renderer, pivot) = (marker.Get<Renderer>(), marker.Find("Pivot"));
            var picture = renderer.Alive() ? renderer.Material?.MainTexture : null;
            var hinge = pivot.Alive() ? pivot.LocalPosition.AsVector2() : new Vector2(0.5f);
            Add(picture, marker.LocalPosition * scale.X, marker.LocalScale, 0, hinge);
            marker.DestroyNow();
        }
        else if (shadow is { activate: true })
        {
            float angle = shadow.rotate ? made.Euler.Y + shadow.offset_angle : 0;
            Add(shadow.stamp.LoadAsync(), shadow.stamp_point?.position ?? Vector3.Zero, shadow.stamp_point?.scale ?? Vector3.One, angle,
                shadow.pivot);
        }

        void Add(Texture? picture, Vector3 offset, Vector3 size, float angle, Vector2 pivot)
        {
            var place = made.Position + offset;
            var percent = GlobalToTexturePosPer(place.X, place.Y, place.Z);
            terrain_shadows.Add(new ClassLandscapeShadowStamp
            {
                stamp = picture,
                position_x = percent.X,
                position_y = percent.Y,
                width = size.X * scale.X,
                height = size.Z * scale.Z,
                angle = angle,
                alpha = StampAlpha,
                pivot = pivot,
            });
        }
    }

    private bool IsOnMap(int x, int y)
    {
        bool isOnMap = (uint)x < shadow_map!.Width && (uint)y < shadow_map.Height;
        if (!isOnMap)
        {
            Log.Warning(OutsideTheMap);
        }

        return isOnMap;
    }

    /// <summary>Measures each record against the map, has it drawn, and shows the map once at the end.</summary>
    private void DrawAll(List<ClassLandscapeShadowStamp>? records, bool inPercent, bool tested, Action<Stamp> draw)
    {
        if (records is not { Count: > 0 } || shadow_map is not { } map)
        {
            return;
        }

        var unit = inPercent ? new Vector2(map.Width, map.Height) / 100 : Vector2.One;
        foreach (var record in records)
        {
            var (x, y) = (Maths.FloorToInt(unit.X * record.position_x), Maths.FloorToInt(unit.Y * record.position_y));
            if (record.stamp is not { } picture || tested && !IsOnMap(x, y))
            {
                continue;
            }

            var aspect = new Vector2(picture.Width, picture.Height) / Math.Min(picture.Width, picture.Height);
            int width = Maths.FloorToInt(aspect.X * record.width * (map.Width / StampUnits));
            int height = Maths.FloorToInt(aspect.Y * record.height * (map.Height / StampUnits));
            if (width > 0 && height > 0)
            {
                draw(new Stamp(picture, x, y, width, height, record.angle, record.pivot * new Vector2(width, height), record.alpha));
            }
        }

        map.Apply();
    }

    private void DrawCentred(Stamp stamp)
    {
        var middle = new Vector2(stamp.Width, stamp.Height) / 2;
        DrawBox(stamp, stamp.X - stamp.Width / 2, stamp.Y - stamp.Height / 2, stamp.Width, stamp.Height, middle, middle);
    }

    /// <summary>Looks each pixel of a box on the map up in the turned stamp, so that no gaps open.</summary>
    /// <param name="hinge">The point of the box that the stamp turns about.</param>
    /// <param name="source">The same point in the stamp.</param>
    /// <param name="cutAt">How many times its size the stamp reaches, its edge drawn out; 0 for no end.</param>
    private void DrawBox(Stamp stamp, int left, int bottom, int width, int height, Vector2 hinge, Vector2 source, int cutAt = 1)
    {
        var turn = MathF.SinCos(stamp.Angle * Maths.DegToRad);
        for (int row = 0; row < height; row++)
        {
            for (int column = 0; column < width; column++)
            {
                var from = source + Turned(new Vector2(column, row) - hinge, turn);
                var (x, y) = (Maths.FloorToInt(from.X), Maths.FloorToInt(from.Y));
                if (cutAt == 0 || (uint)x < stamp.Width * cutAt && (uint)y < stamp.Height * cutAt)
                {
                    Blend(left + column, bottom + row, stamp.At(x, y), stamp.Alpha);
                }
            }
        }
    }

    /// <summary>Multiplies, so that shadows darken each other and white changes nothing.</summary>
    private void Blend(int x, int y, Color shade, float alpha)
    {
        if (shade.A * alpha > 0)
        {
            (x, y) = (Mod(x, shadow_map!.Width), Mod(y, shadow_map.Height));
            var ground = shadow_map.GetPixel(x, y);
            shadow_map.SetPixel(x, y, Maths.Lerp(ground, ground * shade, shade.A * alpha));
        }
    }

    /// <summary>A record measured in pixels of the map.</summary>
    private readonly record struct Stamp(Texture Picture, int X, int Y, int Width, int Height, float Angle, Vector2 Pivot, float Alpha)
    {
        public Color At(int x, int y) =>
            Picture.GetPixel(Maths.FloorToInt((float)Picture.Width / Width * x), Maths.FloorToInt((float)Picture.Height / Height * y));
    }
}
