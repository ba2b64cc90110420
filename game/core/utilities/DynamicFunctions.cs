/// <summary>Places markers of world positions on the screen.</summary>
public class DynamicFunctions : Component
{
    /// <summary>The share of the half screen within which pinned markers stay.</summary>
    private static readonly Vector2 Border = new(0.95f, 0.9f);

    /// <summary>The position on the screen, from its bottom left; one outside it is pinned to the border in its direction.</summary>
    public Vector2 WorldToScreenPositionClamp(Camera camera, Vector3 position)
    {
        var screen = new Vector2(Screen.Width, Screen.Height);
        var point = camera.WorldToScreen(position);
        if (point.Z > 0 && point.X > 0 && point.X < screen.X && point.Y > 0 && point.Y < screen.Y)
        {
            return new Vector2(point.X, point.Y);
        }

        var centre = screen / 2;
        var away = (new Vector2(point.X, point.Y) - centre) * (point.Z < 0 ? -1 : 1);
        if (away == Vector2.Zero || !float.IsFinite(away.LengthSquared()))
        {
            away = Vector2.UnitX;
        }

        var share = Vector2.Abs(away) / (centre * Border);
        return centre + away / MathF.Max(share.X, share.Y);
    }
}
