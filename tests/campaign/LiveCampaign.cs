using System.Text.RegularExpressions;
using Oathfield.Scenes;

namespace Oathfield.Tests;

/// <summary>A new campaign on the real map, without a window, with a ready-made player and a dozen recruits.</summary>
internal partial class LiveCampaign : IDisposable
{
    /// <summary>The clock takes a minute in every tick.</summary>
    public const int SecondsPerDay = 24, SecondsPerWeek = 7 * SecondsPerDay;

    public LiveCampaign(EnumMod set = EnumMod.Vorlund_14th, int seed = 1)
    {
        Stage = new Stage(seed);
        Prefs.SetInt("0mod", (int)set);
        Stage.Load(CampaignScene.ReadyName);
        Stage.Tick(3);
    }

    public static sc_info Info => sc_info.instance;

    public static sc_global_game Game => sc_global_game.instance;

    public static global_windows Windows => global_windows.instance;

    public static sc_global_unit Player => Game.script_unit;

    public static EnumGWN Open => (EnumGWN)Windows.window_num;

    /// <summary>The info lines that have not yet run out, without their colours.</summary>
    public static string[] News => [.. Game.list_info!.element.Select(line => Plain(line.text))];

    public Stage Stage { get; }

    /// <summary>The windows that <see cref="Run"/> has closed.</summary>
    public List<EnumGWN> Shown { get; } = [];

    public static string Plain(string text) => Tags().Replace(text, "");

    public static void SetMoney(int money) => Info.AddMoney(money - Info.money);

    public static sc_global_unit TownOf(int clan) =>
        Game.buildings.Find(place => place.global_unit.clan == clan && place.global_unit.type_level == sc_info.TownLevel)!;

    /// <summary>Puts so many of one kind of soldier behind the player, in place of those that he has.</summary>
    public static ClassGlobalTypeUnit Enlist(int count, int fit)
    {
        var squad = Player.global_unit.unit;
        var entry = new ClassGlobalTypeUnit { clan = (int)EnumClanName.France, type = 1, count = count, count_alive = fit };
        squad.RemoveRange(1, squad.Count - 1);
        squad.Add(entry);
        Player.ColculateSolders();
        return entry;
    }

    /// <summary>Lets the map run, closing every window as soon as it opens.</summary>
    public void Run(float seconds)
    {
        for (int tick = 0; tick < seconds * Time.TicksPerSecond; tick++)
        {
            Stage.Tick();
            if (Open == EnumGWN.none)
            {
                continue;
            }

            Shown.Add(Open);
            Windows.Close();
        }
    }

    /// <summary>Saves the slot and loads the map from it, as on the way back from a battle.</summary>
    public void Reload()
    {
        Info.Save();
        Stage.Load(nameof(EnumScene.GlobalMap));
    }

    public void Dispose() => Stage.Dispose();

    [GeneratedRegex("</?color[^>]*>")]
    private static partial Regex Tags();
}
