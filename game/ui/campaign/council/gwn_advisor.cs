/*
 * Shows either the offer to hire or the advice, depending on the saved advisor flag. OnFrame polls
 * the buttons and passes a press to the method for its topic, which chooses numbered rows of Lines
 * by the state of the player's realm and hands them to Say; each answer replaces the last one in
 * the text box. Trade also appends lists that FindNearest draws from the towns on the map. Hire
 * and Kick change the flag, and Activate must follow a hire for the panels to swap.
 */
using static sc_language;

/// <summary>Hires the advisor, who then speaks on policy, trade, trophies, other states and tribute as things stand.</summary>
public class gwn_advisor : PolledWindow, ICampaignWindow
{
    /// <summary>A price counts as low or high from this many percent off the usual one.</summary>
    private const int NotablePercent = 5;

    public gui_button2 button_back;
    public gui_button2 button_recruit;
    public gui_button2 button_politic;
    public gui_button2 button_trade;
    public gui_button2 button_booty;
    public gui_button2 button_clans;
    public gui_button2 button_tribute;
    public gui_button2 button_kicks;
    public gui_label lab_money;
    public gui_label lab_price;
    public gui_label lab_price_week;
    public gui_box_scroll lab_info;
    public Entity win_buy_advisor;
    public Entity win_advisor;
    public int price = 5000;
    public int price_week = 200;

    /// <summary>The kinds of product that the advice on trade covers.</summary>
    public int[] products = [];

    /// <summary>A dismissal waits for the second press.</summary>
    public bool kick;

    private ClassLanguage Lines => language.gwn_advisor;

    private ClassClan Realm => script_info.GetPlayerClan();

    /// <summary>The nearest great state that is free to declare war.</summary>
    private ClassClan? Rival => script_game.NearClanFriend(Realm, 10, true);

    public void Activate()
    {
        win_advisor.Active = script_info.save_info.advisor;
        win_buy_advisor.Active = !script_info.save_info.advisor;
        kick = false;
        Say(Lines[0]);
    }

    /// <summary>
    /// Judges the realm by the first and last entries of stat_buildings. The cases are tried in
    /// order, and the later ones count on the earlier having failed.
    /// </summary>
    public void Politic()
    {
        int holdings = Realm.building.Count;
        int first = Realm.stat_buildings.FirstOrDefault(), last = Realm.stat_buildings.LastOrDefault();
        if (!script_info.player_global_unit.IsKing())
        {
            Say(Lines[8]);
        }
        else if (first == 0)
        {
            // Also covers an empty record, and keeps the percentages below from dividing by zero.
            Say(Lines[9]);
        }
        else if (last < first)
        {
            Say(Lines[14], $"{100 * (first - last) / first}%.");
        }
        else if (holdings > 3 && first + 2 < last)
        {
            // Growth must exceed two: 4 to 7 counts and reads 75 percent, while 4 to 6 falls to
            // the next case. The sentence about the rival drops out if there is none.
            Say(Lines[10], Lines[11], $"{100 * (last - first) / first}%.", Lines[12], Naming(13, Rival));
        }
        else if (holdings > 3)
        {
            Say(Lines[15], holdings > 15 ? Lines[16] : "");
        }
        else
        {
            Say(Lines[26]);
        }
    }

    public void Trade()
    {
        // Say sets the text that is read back below, so it must come first.
        Say(Lines[2], Lines[3]);
        string[] prices = ["", Lines[4], .. Listed(FindLowPrice()), "", Lines[5], .. Listed(FindHighPrice())];
        // The lists bypass Say, which would drop the empty strings that make blank lines here and
        // join everything with spaces.
        lab_info.text = string.Join('\n', [lab_info.text, .. prices]);

        IEnumerable<string> Listed(List<ClassProductBuild> offers) =>
            offers.Select(offer => Pair(language.product_type[offer.product], offer.build.global_unit.name_text));
    }

    public void Booty() => Say(Lines[6]);

    public void Clans()
    {
        int enemies = script_game.ClanEnemyCount(Realm);
        Say(enemies == 0 ? Lines[17] : "", Naming(18, script_game.LowClanFriend(Realm)), enemies > 3 ? Lines[19] : "",
            Naming(20, script_game.HighClanEnemy(Realm)));
    }

    public void Tribute()
    {
        if (script_game.ClanTribute(Realm) is { } payer)
        {
            // Row 23 needs the realm to hold more than five and more than the payer: 8 against 6
            // gets it, 5 against 2 gets row 22.
            Say(Lines[21], Lines[Realm.building.Count > Math.Max(5, payer.building.Count) ? 23 : 22], Naming(24, payer), Lines[25]);
        }
        else
        {
            Say(Lines[21]);
        }
    }

    public void Kick()
    {
        // The first press only asks and the second dismisses. Activate clears the flag, so opening
        // the window again starts over.
        if (kick)
        {
            script_info.save_info.advisor = false;
            script_windows.Back();
        }
        else
        {
            kick = true;
            Say(Lines[1]);
            Input.HearsDoubleClick = false;
        }
    }

    /// <summary>For each product, the nearest open town where it is cheap.</summary>
    public List<ClassProductBuild> FindLowPrice() => FindNearest(percent => percent < -NotablePercent);

    /// <summary>
    /// The bounds are strict on both sides: 5 percent above still counts as usual, 6 as high.
    /// </summary>
    public List<ClassProductBuild> FindHighPrice() => FindNearest(percent => percent > NotablePercent);

    protected override void OnFrame()
    {
        (lab_money.text, lab_price.text, lab_price_week.text) = ($"{script_info.money}", $"{price}", $"{price_week}");
        // At most one press is handled in a frame, with the way back tried first.
        if (WindowKit.TakePress(button_back))
        {
            script_windows.Back();
        }
        else if (!script_info.save_info.advisor && WindowKit.TakePress(button_recruit))
        {
            Hire();
        }
        else if (WindowKit.TakePress(button_politic))
        {
            Politic();
        }
        else if (WindowKit.TakePress(button_trade))
        {
            Trade();
        }
        else if (WindowKit.TakePress(button_booty))
        {
            Booty();
        }
        else if (WindowKit.TakePress(button_clans))
        {
            Clans();
        }
        else if (WindowKit.TakePress(button_tribute))
        {
            Tribute();
        }
        else if (WindowKit.TakePress(button_kicks))
        {
            Kick();
        }
    }

    private void Hire()
    {
        if (script_windows.LacksMoney(price))
        {
            return;
        }

        // Set before Activate, which reads it to choose the panel.
        script_info.save_info.advisor = true;
        script_game.AddMoney(-price, false);
        Activate();
    }

    private List<ClassProductBuild> FindNearest(Func<int, bool> notable)
    {
        var here = script_game.script_unit.Entity.Position;
        // Sorted once into a list, so the work is not repeated for each product.
        var markets = script_game.buildings
            .Where(town => town.global_unit is { attack: true, type: not (EnumGlobalUnitType.Village or EnumGlobalUnitType.Port) })
            .Where(town => !script_info.IsClanWar(town.global_unit.clan, Realm.index))
            .OrderBy(town => Vector3.Distance(town.Entity.Position, here))
            .ToList();
        // Each product yields its nearest matching town or nothing, so the result can be shorter
        // than products but keeps its order.
        return
        [
            .. products.SelectMany(product => markets
                .Where(town => notable(script_info.GetPricePercent(town.script_build!, product)))
                .Take(1)
                .Select(town => new ClassProductBuild(town, product))),
        ];
    }

    /// <summary>A sentence that ends with a clan's name; none without a clan.</summary>
    private string Naming(int row, ClassClan? clan) => clan is null ? "" : Join(Lines[row], " ", clan.name_text, ".");

    private void Say(params string[] sentences) =>
        lab_info.text = Capital(sentences.Where(sentence => sentence.Length > 0).Aggregate("", (said, next) => Join(said, " ", next)));

    /// <summary>A town and a kind of product.</summary>
    public record ClassProductBuild(sc_global_unit build, int product);
}
