// Manning, driving and aiming an engine, and tipping the oil.
public partial class sc_player
{
    /// <summary>A catapult is aimed from this far above its camera point.</summary>
    public const float SightHeight = 3;

    private const int PotPicture = 6;
    private const float PotReach = 3.2f;
    private const float LeaningPitch = 40;
    private const float OverTheEdgePitch = 82;
    private const float LeanSeconds = 0.6f;
    private const float SteerPerDegree = 0.4f;
    private const float LinedUpDegrees = 0.1f;
    private const float SinkingDegrees = 0.25f;

    /// <summary>The oil pot of his own side, while he stands by it.</summary>
    public sc_katel? PotAtHand =>
        script_game.game_setting.oil_pot.oil_pot is var pot && pot.Alive() && pot.Entity.Active && script_man.Alive()
        && pot.team == script_man.team && Vector3.Distance(pot.Entity.Position, script_man.Entity.Position) < PotReach ? pot : null;

    /// <summary>A catapult at his side that nobody can serve, as its stones are used up.</summary>
    public sc_siege? SpentEngineAtHand { get; private set; }

    public void FindSiege()
    {
        SpentEngineAtHand = null;
        foreach (var engine in script_game.siege)
        {
            if (!script_man.Alive() || !StandsAt(script_man, engine))
            {
                continue;
            }

            if (CanMan(script_man, engine))
            {
                script_near_siege = engine;
                return;
            }

            SpentEngineAtHand = engine.projectile_count < 1 ? engine : SpentEngineAtHand;
        }
    }

    /// <summary>He drives and aims it.</summary>
    public static bool Commands(sc_man man, sc_siege engine) => engine.controlled && man.siege_place == engine.controll_place;

    private static bool StandsAt(sc_man man, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] sc_siege? engine) =>
        engine.Alive() && engine.health >= 1 && engine.find_point.Alive()
        && Vector3.Distance(engine.find_point.Position, man.Entity.Position) < engine.find_radius;

    private static bool CanMan(sc_man man, sc_siege? engine) =>
        StandsAt(man, engine) && engine.TakesCrew && (!engine.full || engine.WhoMakesWay(man).Alive());

    private void OfferPot(sc_katel pot, bool used)
    {
        Offer(pot.can_fire, PotPicture);
        if (used && pot.can_fire)
        {
            pot.Fire();
            leanUntil = Time.Now + LeanSeconds;
        }

        if (Time.Now < leanUntil)
        {
            script_camera.rotate_y = Maths.Lerp(script_camera.rotate_y, OverTheEdgePitch, 7 * Time.Delta);
        }
    }

    /// <summary>Who looks down at the pot leans over the parapet, which would else hide all that the oil does.</summary>
    private void LookOnFoot(sc_man man)
    {
        if (script_camera.rotate_y > LeaningPitch && PotAtHand is var pot && pot.Alive())
        {
            Look((int)EnumCamera.balista, pot.camera_point);
        }
        else
        {
            Look(ChosenCamera, man.Entity);
        }
    }

    private void OfferEngine(sc_man man, sc_siege engine, bool used)
    {
        if (!CanMan(man, engine))
        {
            script_near_siege = null;
            return;
        }

        Offer(true, picture: 1 + (int)engine.type);
        if (!used)
        {
            return;
        }

        laidAside = (man, man.weapon_index, man.current_shield_inarm);
        engine.Join(man);
        script_near_siege = null;
        if (Commands(man, engine))
        {
            TakeOverAim(engine);
        }
    }

    /// <summary>A crew is sent away just as the gate falls or the bridge drops, which is no moment for bare hands.</summary>
    private void TakeUpArms(sc_man man)
    {
        if (laidAside.Man != man || man.script_siege.Alive())
        {
            return;
        }

        man.WeaponSelect(laidAside.Weapon, laidAside.Shield, false);
        laidAside = default;
    }

    /// <summary>The engine follows the view, and would else swing round to wherever he looked as he came.</summary>
    private void TakeOverAim(sc_siege engine)
    {
        var eye = engine.camera_point.Position + Vector3.Up * SightHeight;
        var aim = Quaternion.Look(engine.target_point.Position - eye).Euler;
        (script_camera.rotate_x, script_camera.rotate_y) = (engine.can_steer ? engine.Entity.Euler.Y : aim.Y, aim.X);
    }

    private void Serve(sc_man man, sc_siege engine)
    {
        if (!Commands(man, engine))
        {
            // From his shoulder he would see nothing but timber.
            Look((int)EnumCamera.man_2, man.Entity);
            return;
        }

        (engine.throttle, engine.steer) = (temp_direction.Z, temp_direction.X);
        if (engine.can_steer)
        {
            KeepHullAndViewTogether(engine);
        }

        if (script_input.attack_area.pressed || script_input.but_fire.pressed || MouseSteers && Input.Pressed(BattleKeys.Attack))
        {
            engine.Fire();
        }

        Look((int)engine.camera_type, engine.camera_point);
    }

    /// <summary>An online battle goes on behind a window, and what he drives must not go on without him.</summary>
    private static void Halt(sc_man man, sc_siege engine)
    {
        if (Commands(man, engine))
        {
            engine.throttle = engine.steer = 0;
        }
    }

    /// <summary>The keys turn both; without them the hull follows the mouse, as a key's shortest tap is metres at the mark.</summary>
    private void KeepHullAndViewTogether(sc_siege engine)
    {
        float aside = Maths.DeltaAngle(engine.Entity.Euler.Y, script_camera.rotate_x);
        if (engine.steer != 0)
        {
            script_camera.rotate_x += engine.steer * engine.mobility * Time.Delta;
        }
        else if (MouseSteers && MathF.Abs(aside) > LinedUpDegrees)
        {
            engine.steer = Maths.Clamp(aside * SteerPerDegree, -1, 1);
        }
    }

    /// <summary>False if there is no impact to mark.</summary>
    private bool AimEngine(sc_siege engine, Entity impact)
    {
        if (engine.type == sc_siege.EnumSiegeType.balista)
        {
            impact.Position = camera_ray_pos;
            return false;
        }

        bool found = FindImpact(engine, out var hit) && Vector3.Distance(hit.Point, engine.Entity.Position) > engine.range_min;
        if (found)
        {
            impact.Position = hit.Point;
        }

        if (target_plane.Alive())
        {
            var lie = found ? Quaternion.FromTo(Vector3.Up, hit.Normal) : target_plane.Entity.Rotation;
            PlaceMarker(target_plane, impact.Position, lie, forEngine: true);
        }

        return true;
    }

    /// <summary>A sight that meets nothing in range sinks until it does: onto the battlements, or to the farthest throw.</summary>
    private bool FindImpact(sc_siege engine, out RayHit hit)
    {
        // Gates and engines stop it too, or the mark would lie in the yard behind them.
        var marks = script_game.layer_mask_static_default_water | LayerMask.Of(Layers.Units);
        var (eye, turn) = (engine.camera_point.Position + Vector3.Up * SightHeight, engine.Entity.Euler);
        float pitch = MathF.Max(Functions.AngleSingle180(script_camera.camera_main_transform.Euler.X), engine.angle_max.X);
        while (!Physics.Raycast(eye, Quaternion.FromEuler(pitch, turn.Y, turn.Z) * Vector3.Forward, out hit, engine.range, marks))
        {
            if ((pitch += SinkingDegrees) > engine.angle_max.Y)
            {
                return false;
            }
        }

        return true;
    }
}
