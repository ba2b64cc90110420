/// <summary>The one voice of an engine or a gate, which a loop and single sounds take in turns.</summary>
public static class SiegeSound
{
    /// <summary>A loop that is playing already goes on.</summary>
    public static void Play(AudioSource? source, AudioClip? clip, float volume, bool loop)
    {
        if (!source.Alive() || (loop && source.Clip == clip))
        {
            return;
        }

        source.Enabled = true;
        source.Loop = loop;
        source.Play(clip, volume);
    }

    public static void PlayAny(AudioSource? source, ClassAudioClip set)
    {
        if (set.sound.Length > 0)
        {
            Play(source, set.sound.AnyOne(), set.volume, loop: false);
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
        if (holder.Alive() && game.script_camera.Alive())
        {
            holder.Rotation = game.script_camera.camera_main_transform.Rotation;
        }

        if (bar.Alive())
        {
            bar.LocalScale = bar.LocalScale.WithX(Share(unit));
        }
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
        foreach (Entity piece in holder.Children)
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

    /// <summary>Lets the living go, and leaves the fallen lying where they are.</summary>
    public static void Release(Entity? holder)
    {
        if (!holder.Alive())
        {
            return;
        }

        foreach (Entity point in holder.Children)
        {
            while (point.ChildCount > 0)
            {
                point.Child(0).SetParent(null);
            }
        }

        holder.Active = false;
    }

    private static void Append(List<Entity> offered, Entity? holder)
    {
        foreach (Entity point in holder.Alive() ? holder.Children : [])
        {
            if (!offered.Contains(point))
            {
                offered.Add(point);
            }
        }
    }
}
