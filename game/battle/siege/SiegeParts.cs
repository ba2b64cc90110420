/// <summary>The one voice of an engine or a gate, which a loop and single sounds take in turns.</summary>
public static class SiegeSound
{
    /// <summary>A loop that is playing already goes on.</summary>
    public static void Play(AudioSource? source, AudioClip? clip, float volume, bool loop)
    {
        if (!source.Alive() || loop && source.Clip == clip)
        {
            return;
        }

        source.Enabled = true;
        source.Loop = loop;
        source.Play(clip, volume);
    }

    public static void PlayAny(AudioSource? source, ClassAudioClip set) => PlayAny(source, set.sound, set.volume);

    public static void PlayAny(AudioSource? source, AudioClip?[] clips, float volume = 1)
    {
        if (clips.Length > 0)
        {
            Play(source, Rand.Pick(clips), volume, loop: false);
        }
    }

    public static void Stop(AudioSource? source)
    {
        if (source.Alive())
        {
            source.Loop = false;
            source.Clip = null;
            source.Stop();
        }
    }
}

/// <summary>The bar that floats over an engine or a gate.</summary>
public static class HealthDisplay
{
    public static float Share(sc_unit unit) => Maths.Clamp01(unit.health / (float)Math.Max(unit.health_max, 1));

    public static void Show(sc_unit unit, Entity? holder, Entity? bar, sc_game game)
    {
        // Nearer than this it shrinks, or it would lie across the whole picture of whoever stands beside.
        const float wholeSizeFrom = 14;
        if (holder.Alive() && game.script_camera.Alive())
        {
            var lens = game.script_camera.camera_main_transform;
            holder.Rotation = lens.Rotation;
            holder.LocalScale = new Vector3(MathF.Min(1, Vector3.Distance(lens.Position, holder.Position) / wholeSizeFrom));
        }

        if (bar.Alive())
        {
            bar.LocalScale = bar.LocalScale.WithX(Share(unit));
        }
    }
}

/// <summary>The older kind of health bar, drawn on the screen over a point of the world.</summary>
public static class ScreenBar
{
    public const int Hindmost = 1000;

    /// <param name="parts">It is as wide as one of so many parts of the screen's width and height together.</param>
    /// <param name="slimness">Its width over its height.</param>
    public static void Draw(
        Vector3 over, int health, int whole, Texture? back, Texture? filling, Color colour, int parts = 30, int slimness = 10)
    {
        var camera = Camera.Main;
        if (health <= 0 || !camera.Alive() || camera.WorldToScreen(over) is not { Z: > 0 } point)
        {
            return;
        }

        int width = (Screen.Width + Screen.Height) / parts;
        var box = new Rect(point.X - width / 2, Screen.Height - point.Y - width / 5, width, width / slimness);
        Gui.Color = Color.White;
        Gui.DrawTexture(box, back);
        Gui.Color = colour;
        Gui.DrawTexture(box with { Width = (float)width * health / Math.Max(whole, 1) }, filling);
    }
}

/// <summary>The pieces of what was destroyed.</summary>
public static class Debris
{
    public const float LongestStay = 10;

    private const float ShortestStay = 5;

    /// <summary>Has the pieces go one by one, and their holder after them.</summary>
    public static void ClearAway(Entity holder, Material? look = null)
    {
        holder.Destroy(LongestStay);
        foreach (var piece in holder.Children)
        {
            piece.Destroy(Rand.Range(ShortestStay, LongestStay));
            if (look is not null && piece.Get<MeshRenderer>() is var renderer && renderer.Alive())
            {
                renderer.Material = look;
            }
        }
    }
}

/// <summary>The points on which a tower or a ship carries soldiers.</summary>
public static class CarriedPoints
{
    /// <summary>Offers a team's next soldiers those of the points that are not on offer yet.</summary>
    public static void Offer(sc_game game, int team, Entity? swordsmen, Entity? archers)
    {
        if (game.team_controll.HasIndex(team))
        {
            Append(game.team_controll[team].man_points, swordsmen);
            Append(game.team_controll[team].archer_points, archers);
        }
    }

    /// <summary>Lets the living go; the fallen stay aboard, as a tower that has stood still may roll on.</summary>
    public static void Release(Entity? holder)
    {
        if (!holder.Alive())
        {
            return;
        }

        foreach (var point in holder.Children)
        {
            while (point.ChildCount > 0)
            {
                point.Child(0).SetParent(holder.Parent);
            }
        }

        holder.Active = false;
    }

    private static void Append(List<Entity> offered, Entity? holder)
    {
        foreach (var point in holder.Alive() ? holder.Children : [])
        {
            if (!offered.Contains(point))
            {
                offered.Add(point);
            }
        }
    }
}

/// <summary>Which way an engine must turn.</summary>
public static class Steering
{
    private const float DeadZone = 2;

    public static Vector3 AnglesTo(Entity engine, Vector3 place) => Quaternion.Look(place - engine.Position).Euler;

    /// <summary>How far to the right of those angles something points.</summary>
    public static float YawError(Entity pointing, Vector3 angles) => Maths.DeltaAngle(angles.Y, pointing.Euler.Y);

    /// <summary>The way to turn against an error: -1, 1, or 0 when it is small enough.</summary>
    public static float Against(float error) => MathF.Abs(error) > DeadZone ? -MathF.Sign(error) : 0;

    /// <summary>A tick's turn of an engine that has no wheel to steer by.</summary>
    public static void Turn(Entity engine, float error, float degreesPerSecond) =>
        engine.Euler += Vector3.Up * Against(error) * degreesPerSecond * Time.Delta;
}

/// <summary>The luck in a throw.</summary>
public static class StoneThrow
{
    /// <summary>The sideways force that one point of spread may add to a stone.</summary>
    private const int StrayForce = 1000;
    private const int MostSpin = 1000;

    /// <summary>In the muzzle's own space.</summary>
    public static Vector3 Force(int spread, int ahead) =>
        new(Rand.Range(-spread, spread) * StrayForce, Rand.Range(-spread, spread) * StrayForce, ahead);

    public static Vector3 Spin(int most = MostSpin) => new(Rand.Range(-most, most), Rand.Range(-most, most), Rand.Range(-most, most));
}

/// <summary>The bridge of a tower or the ramp of a ship.</summary>
public static class Drawbridge
{
    public static void Swing(Entity platform, Entity[] followers, float pitch)
    {
        var wanted = Quaternion.FromEuler(pitch, 0, 0);
        if (platform.LocalRotation == wanted)
        {
            return;
        }

        // Easing alone would never quite get there, and no way leads over a bridge that still moves.
        bool there = Maths.Angle(platform.LocalRotation, wanted) < 0.2f;
        platform.LocalRotation = there ? wanted : Maths.Slerp(platform.LocalRotation, wanted, Time.Delta * 5);
        foreach (var part in followers)
        {
            part.LocalRotation = platform.LocalRotation;
        }
    }
}
