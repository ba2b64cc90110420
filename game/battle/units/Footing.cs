/// <summary>How soldiers and horses keep to the ground between their sparse downward rays.</summary>
public static class Footing
{
    /// <summary>What a tick adds toward the next ray, which is cast at 1: fast and near bodies look more often.</summary>
    public static float RayUrge(float speed, int detailLevel) => (speed + 0.05f) / (detailLevel + 1) * 0.05f;

    /// <summary>The horizontal velocity laid onto the slope.</summary>
    public static Vector3 AlongSlope(Vector3 normal, Vector3 velocity) => Vector3.Cross(normal, new Vector3(-velocity.Z, 0, velocity.X));

    /// <summary>How far the expected ground point moves in a tick; the climb is overdone, as the height trails behind it.</summary>
    public static Vector3 Advance(Vector3 alongSlope, float dt) => alongSlope * new Vector3(dt, 1.3f * dt, dt);

    /// <summary>Gives dust the colour of the ground that it rises from.</summary>
    public static void DyeDust(ParticleSystem dust, drel_terrain? terrain)
    {
        var ground = terrain.Alive() ? (EnumFootStep)terrain.GetPointMaterial(dust.Entity.Position) : EnumFootStep.ground;
        var colour = Color.Hex(ground switch { EnumFootStep.snow => 0xF0F4FAu, EnumFootStep.sand => 0xD8C29Au, _ => 0xA89878u });
        (dust.StartColor, dust.EndColor) = (colour.WithAlpha(dust.StartColor.A), colour.WithAlpha(dust.EndColor.A));
    }

    public static void SetHeight(Body body, float height, bool throughPhysics)
    {
        var position = body.Entity.Position;
        if (position.Y == height)
        {
            return;
        }

        if (throughPhysics)
        {
            body.MovePosition(position.WithY(height));
        }
        else
        {
            body.Entity.Position = position.WithY(height);
        }
    }

    /// <summary>Notes whether the ground holds somebody up: without it he falls.</summary>
    public static void SetGrounded(Body body, ref bool grounded, bool isHeld)
    {
        if (grounded == isHeld)
        {
            return;
        }

        grounded = isHeld;
        body.UseGravity = !isHeld;
        if (isHeld)
        {
            StopFalling(body);
        }
    }

    public static void StopFalling(Body body)
    {
        if (!body.IsKinematic && body.Velocity.Y != 0)
        {
            body.Velocity = body.Velocity.Flat;
        }
    }
}
