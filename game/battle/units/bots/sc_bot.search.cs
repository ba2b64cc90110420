// Finding an enemy to fight. A scan looks at one man a tick, so a bot costs the same however many it faces.
public partial class sc_bot
{
    private const float NoCandidate = 1000;

    /// <summary>Set while a scan runs, which ends by setting a time of its own.</summary>
    private const float WhileScanning = 100;

    private const float ChestHeight = 1.5f;

    /// <summary>To a melee fighter a man above or below is so many times as far.</summary>
    private const float HeightWeight = 5;

    /// <summary>Keeps the enemy while he stays in sight, or else starts a scan.</summary>
    public void FindEnemyNew()
    {
        if (!script_man.script_fight.Alive() || find_enemy_update)
        {
            return;
        }

        bool keepsClose = other_doing || doing != EnumBotDoing.none || script_game.game_setting.near_fight;
        ChooseSight(script_man.weapon_skill, keepsClose);
        if (CheckEnemy(fe_distance_big, fe_height))
        {
            return;
        }

        if (Enemies.Count == 0)
        {
            SearchAgainSoon();
            return;
        }

        enemy = null;
        fe_index = 0;
        find_enemy_update = true;
        find_enemy_timer = WhileScanning;
    }

    /// <summary>Looks at the scan's next man. The first who is in range and in sight is taken, not the nearest.</summary>
    public void FindEnemyUpdate()
    {
        var candidates = Enemies;
        if (fe_index >= candidates.Count)
        {
            find_enemy_update = false;
            SearchAgainWhenOneCouldBeNear();
        }
        else if (Consider(candidates[fe_index], SightMask))
        {
            find_enemy_update = false;
            SetEnemy(candidates[fe_index]);
        }
        else
        {
            fe_index++;
        }
    }

    /// <summary>Whether the enemy is within a distance and seen from a height above the soldier's feet.</summary>
    public bool CheckEnemy(float distance, float height)
    {
        if (!IsLiving(enemy) || WeighedDistanceTo(enemy) >= distance || !Sees(enemy, height, SightMask))
        {
            return false;
        }

        SearchAgainSoon();
        return true;
    }

    public void SetEnemy(sc_man enemy)
    {
        this.enemy = enemy;
        script_man.Enemy(enemy);
        SearchAgainSoon();
    }

    public void ResetFindEnemyTimer() => find_enemy_timer = 0;

    /// <summary>The older search: the whole list at once, from its end, and the man found is asked to fight back.</summary>
    public void FindEnemy()
    {
        ChooseSight(Maths.RoundToInt(script_man.weapon_skill / 10f) * 10, other_doing);
        var candidates = Enemies;
        for (int i = candidates.Count - 1; i >= 0; i--)
        {
            if (Consider(candidates[i], script_game.layer_mask_unit))
            {
                SetEnemy(candidates[i]);
                candidates[i].SetEnemy(script_man);
                return;
            }
        }

        SearchAgainWhenOneCouldBeNear();
    }

    private LayerMask SightMask => IsRanged ? script_game.layer_mask_unit : script_game.layer_mask_swordsman;

    private void SearchEnemy()
    {
        find_enemy_timer -= script_game.DeltaTime;
        if (find_enemy_timer <= 0)
        {
            FindEnemyNew();
        }

        if (find_enemy_update)
        {
            FindEnemyUpdate();
        }
    }

    private void ChooseSight(int skill, bool keepsClose)
    {
        fe_height = IsRanged ? 1.5f : 2;
        fe_distance_big = IsRanged ? script_man.current_weapon.kick_type.distance * (skill + 30) : IsMounted ? 30 : keepsClose ? 10 : 20;
        fe_distance_timer = NoCandidate;
    }

    private bool Consider(sc_man candidate, LayerMask mask)
    {
        fe_enemy = candidate;
        if (!IsLiving(candidate) || candidate.team == script_man.team)
        {
            return false;
        }

        if (WeighedDistanceTo(candidate) < fe_distance_big && !LuresAway(candidate) && Sees(candidate, fe_height, mask))
        {
            return true;
        }

        float closing = script_man.potencial_speed + candidate.potencial_speed;
        fe_distance_timer = MathF.Min(fe_distance_timer, (fe_distance - fe_distance_big) / closing);
        return false;
    }

    private float WeighedDistanceTo(sc_man other)
    {
        var way = other.Entity.Position - this_transform.Position;
        return fe_distance = (IsRanged ? way : way.WithY(way.Y * HeightWeight)).Length();
    }

    private bool Sees(sc_man other, float eyeHeight, LayerMask mask)
    {
        var eye = this_transform.Position + Vector3.Up * eyeHeight;
        temp_raycast = script_man.LinecastPastSelf(eye, other.Entity.Position + Vector3.Up * ChestHeight, out temp_raycast_hit, mask);
        if (!temp_raycast)
        {
            return false;
        }

        return other.IsOrServes(temp_raycast_hit.Root);
    }

    private void SearchAgainSoon() => find_enemy_timer = Rand.Range(3f, 5f);

    private void SearchAgainWhenOneCouldBeNear()
    {
        if (fe_distance_timer == NoCandidate)
        {
            SearchAgainSoon();
            return;
        }

        float soonest = Maths.Clamp(fe_distance_timer, 1, 30);
        find_enemy_timer = Rand.Range(soonest, soonest + 1);
    }
}
