// Posts on walls, towers and at gates. A post leaves its list while a soldier holds it and returns when he dies.
public partial class sc_man
{
    /// <summary>In a castle battle the side of <paramref name="_team"/> starts on its posts, and the other marches to theirs.</summary>
    /// <param name="_random">The chance in percent that he takes a post at all.</param>
    /// <param name="_random_all">The chance in percent that a melee fighter takes an archer's post.</param>
    public void TacticCastle(int _team, int _random, int _random_all)
    {
        bool holds = team == _team;
        if (!Rand.Chance(_random) || TakePost(PostsIn(script_game.game_setting.spawn_area[holds ? 0 : 1], _random_all)) is not { } post)
        {
            return;
        }

        if (holds && !fight_unit.support)
        {
            SetPosition(post.position, false);
            Entity.Euler = post.rotation;
            temp_angle = post.rotation.Y;
            if (script_horse.Alive())
            {
                script_horse.Entity.SetPose(post.position, Entity.Rotation);
            }
        }

        if (post.type == EnumSoldierPoint.spawn)
        {
            target_points = null;
            target_point = null;
        }
        else
        {
            SendTo(post, holds ? EnumBotDoing.tactic_defence : EnumBotDoing.tactic_attack);
        }
    }

    public void Defence(int _random, int _random_all)
    {
        if (Rand.Chance(_random) && TakePost(PostsIn(OwnSpawnArea, _random_all)) is { } post)
        {
            SendTo(post, EnumBotDoing.tactic_defence);
        }
    }

    /// <summary>Attackers march on the archers' posts, whatever they carry.</summary>
    public void Attack(int _random)
    {
        if (Rand.Chance(_random) && TakePost(OwnSpawnArea.archer_points) is { } post)
        {
            SendTo(post, EnumBotDoing.tactic_attack);
        }
    }

    private ClassSpawnArea OwnSpawnArea => script_game.game_setting.spawn_area[script_game.team[team].spawn_area_index];

    private List<ClassTeamSoldierPoint> PostsIn(ClassSpawnArea area, int archerChance) =>
        HoldsRangedWeapon || Rand.Chance(archerChance) ? area.archer_points : area.swordsman_points;

    private ClassTeamSoldierPoint? TakePost(List<ClassTeamSoldierPoint> posts)
    {
        if (posts.Count == 0)
        {
            return null;
        }

        target_points = posts;
        target_point = posts[0];
        posts.RemoveAt(0);
        return target_point;
    }

    private void SendTo(ClassTeamSoldierPoint post, EnumBotDoing task)
    {
        if (script_bot.Alive())
        {
            script_bot.doing = task;
            script_bot.target_position = task == EnumBotDoing.tactic_attack ? Functions.RayPos(post.position, 50, 100) : post.position;
            script_bot.stop_distance = 1;
        }
    }
}
