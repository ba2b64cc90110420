/// <summary>The life of a town, castle, village or port: its siege, the men that it has for hire, its goods and businesses.</summary>
public class sc_global_build : Component
{
    /// <summary>The <see cref="ClassBuildSiege.process"/> at which the walls can be stormed.</summary>
    public const float SiegeComplete = 100;

    /// <summary>A place that nobody storms within so many seconds has mended its walls.</summary>
    private const float AssaultWindow = 30;

    /// <summary>Who is further off than this has left the walls.</summary>
    private const float SiegeReach = 30;

    public ClassGlobalBuild build = new();
    public ClassBuildSiege siege = new();
    /// <summary>Who can be hired here: volunteers, the land's own soldiers, and those of the player's clan.</summary>
    public ClassGlobalMapUnit recruit = new();
    public ClassGlobalMapUnit mercenary = new();
    public ClassGlobalMapUnit my_soldiers = new();
    /// <summary>How many soldiers the player has hired in its streets since it last drew men for hire.</summary>
    public int hired;
    public EnumBuildStatus status;
    /// <summary>The kind of contest that its arena holds now; 0 for none.</summary>
    public int arena;
    /// <summary>For each of <see cref="sc_global_game.bisnes"/>, whether the player owns it here.</summary>
    public bool[] old_buisness = [];
    /// <summary>The stock, by <see cref="EnumProduct"/>.</summary>
    public ClassInventoryItemList[] product = Records.Make<ClassInventoryItemList>(Enum.GetValues<EnumProduct>().Count(kind => kind >= 0));
    /// <summary>How much of each <see cref="EnumProductPriceType"/> is in stock; plenty lowers the price.</summary>
    public int[] product_price = new int[Enum.GetValues<EnumProductPriceType>().Length];
    /// <summary>How much more of each group the player has sold here than bought since the shelves were last filled.</summary>
    public int[] dealt = new int[Enum.GetValues<EnumProductPriceType>().Length];
    public ClassBuildBuisnes[] create_buisness = [];
    public sc_global_unit script_unit;
    public sc_info script_info;
    public float timer_300;

    /// <summary>It has walls, and no siege has opened them yet.</summary>
    public bool IsShut => build.siege && status != EnumBuildStatus.Attack;

    public bool HasSold(ClassInventoryItem item) => item.seller == script_unit.index;

    /// <summary>How long it can still be stormed, once the siege is complete.</summary>
    public int AssaultSecondsLeft => (int)MathF.Ceiling(AssaultWindow - siege.process);

    /// <summary>The garrison and the men of all the lords who shelter here.</summary>
    public int Defenders => Record.unit_alive_count + script_unit.friend.Sum(guest => guest.global_unit.unit_alive_count);

    private ClassGlobalMapUnit Record => script_unit.global_unit;

    public void LoadSettings()
    {
        if (!script_info.Alive())
        {
            script_info = sc_info.instance;
        }

        if (!script_unit.Alive())
        {
            script_unit = Get<sc_global_unit>()!;
        }
    }

    /// <summary>The first besieger keeps the siege.</summary>
    public void Siege(sc_global_unit _unit)
    {
        if (status != EnumBuildStatus.Normal)
        {
            return;
        }

        status = EnumBuildStatus.Siege;
        (siege.clan, siege.unit, siege.process) = (_unit.global_unit.clan, _unit.index, 0);
        siege.speed = _unit.global_unit.SiegeSpeed;
        script_unit.script_game.Siege(script_unit, siege.clan);
    }

    public void SiegeAttack() => (status, siege.process) = (EnumBuildStatus.Attack, 0);

    public void SiegeFalse() => (status, siege.process, siege.clan, siege.unit) = (EnumBuildStatus.Normal, 0, 0, 0);

    /// <summary>Who led the siege has gone. A friend who besieges the place with him goes on; without one it is over.</summary>
    public void LoseBesieger()
    {
        foreach (var army in script_unit.script_game.unit)
        {
            if (army.index != siege.unit && Threatens(army))
            {
                (siege.clan, siege.unit, siege.speed) = (army.global_unit.clan, army.index, army.global_unit.SiegeSpeed);
                return;
            }
        }

        SiegeFalse();
    }

    public bool IsInReachOf(sc_global_unit army) => !army.hide && army.DistanceTo(script_unit) < SiegeReach;

    /// <summary>Nobody goes on besieging a friend: peace was made, or the place has another master.</summary>
    public void SparedByFriends()
    {
        if (status != EnumBuildStatus.Normal && !script_unit.fight.Alive() && !script_unit.IsAtWarWith(siege.clan))
        {
            SiegeFalse();
        }
    }

    /// <summary>The place or its besieger may have joined another clan.</summary>
    public void FollowSides(sc_global_unit turncoat)
    {
        if (status == EnumBuildStatus.Normal || turncoat != script_unit && turncoat.index != siege.unit)
        {
            return;
        }

        siege.clan = script_unit.script_game.unit[siege.unit].global_unit.clan;
        SparedByFriends();
    }

    // Whoever was not hired moves on, or the men whom nobody may or wants to hire would in the end be all that is left.
    public void AddRecruit()
    {
        arena = Record.type == EnumGlobalUnitType.TownCastle && Rand.OneIn(3) ? Rand.Range(0, 5) : 0;
        recruit.unit.Clear();
        if (!Rand.OneIn(3))
        {
            recruit.unit.Add(ClassGlobalTypeUnit.Of(Record.old_clan, 0, Rand.Range(3, 10)));
        }
    }

    public void AddMercenary()
    {
        mercenary.unit.Clear();
        my_soldiers.unit.Clear();
        hired = 0;
        if (Rand.OneIn(3))
        {
            return;
        }

        Offer(mercenary, Record.old_clan, firstType: 0);

        // The first template of the player's clan is the player himself.
        if (!Rand.OneIn(4))
        {
            Offer(my_soldiers, (int)EnumClanName.Player, firstType: 1);
        }
    }

    /// <summary>
    /// The pieces change from visit to visit, but not how many there are of each group. Trade pays between places; were the supply
    /// rolled anew, it would pay to walk out of a gate and back in.
    /// </summary>
    public void AddProducts()
    {
        var supply = new Random(Record.index);
        var goods = script_info.clan[Record.old_clan].product;
        Array.Clear(product_price);
        Array.Clear(dealt);
        foreach (var (family, shelf) in product.Index())
        {
            var known = goods[family].value;
            shelf.item = [];
            if (script_unit.script_game.all_products)
            {
                foreach (int index in known)
                {
                    Stock(shelf, Functions.ReturnInvetoryItem(index, 100, 100));
                }
            }
            else if (known.Count > 0)
            {
                var kinds = known.ToLookup(index => script_info.objects[index].price_type);
                float plenty = 0.5f + supply.NextSingle();

                // A ship carries itself, and its price alone would pay for a voyage if it were not the same in every port.
                plenty = family == (int)EnumProduct.Ships ? 1 : plenty;
                for (int left = (int)(plenty * script_info.product[family].count); left > 0; left--)
                {
                    var group = script_info.objects[known[supply.Next(known.Count)]].price_type;
                    Stock(shelf, Functions.ReturnInvetoryItem(Rand.Pick(kinds[group].ToList()), Rand.Range(50, 100), 100));
                }
            }
        }
    }

    public void AddProduct(ClassInventoryItem _item) => Stock(product[(int)script_info.objects[_item.index].global_type], _item);

    /// <summary>The player sells something here, or buys it.</summary>
    public void Deal(ClassInventoryItem _item, bool _buy)
    {
        int group = (int)script_info.objects[_item.index].price_type;

        // Below an empty stock the price rule has no meaning.
        if (!_buy || product_price[group] > 0)
        {
            AddProductPrice(_item, _buy ? -1 : 1);
            dealt[group] += _buy ? -1 : 1;
        }
    }

    /// <summary>
    /// The stock that sets a price. The player's own deals move it only against him, or he could flood a town with what is cheap
    /// to buy up what is dear.
    /// </summary>
    public int StockFor(int _group, bool _buy) =>
        product_price[_group] - (_buy ? Math.Max(dealt[_group], 0) : Math.Min(dealt[_group], 0));

    public void AddProductPrice(ClassInventoryItem _item, int _value) =>
        product_price[(int)script_info.objects[_item.index].price_type] += _value;

    protected override void OnStart()
    {
        LoadSettings();
        AddProducts();
    }

    protected override void OnFrame()
    {
        var game = script_unit.script_game;
        if (game.pause)
        {
            return;
        }

        // The map has just been opened, and the shelves are full.
        bool isStocked = timer_300 == 0;
        timer_300 -= game.DeltaTime;
        if (timer_300 <= 0)
        {
            timer_300 = 300 + Rand.Range(-10f, 10f);
            AddRecruit();
            AddMercenary();
            if (!isStocked)
            {
                AddProducts();
            }
        }

        if (status != EnumBuildStatus.Normal && !script_unit.fight.Alive() && !Threatens(game.unit[siege.unit]))
        {
            LoseBesieger();
        }

        if (status != EnumBuildStatus.Normal)
        {
            AdvanceSiege(game.DeltaTime);
        }
    }

    /// <summary>It stands before the walls and besieges them; once they are open, it can storm them.</summary>
    private bool Threatens(sc_global_unit army) => !army.IsBuilding && IsInReachOf(army)
        && army.IsAtWarWith(script_unit) && !army.IsAtWarWith(siege.clan)
        && (status == EnumBuildStatus.Attack || army.Besieged == this);

    private void AdvanceSiege(float seconds)
    {
        if (status == EnumBuildStatus.Siege)
        {
            siege.process += seconds * siege.speed;
            if (siege.process >= SiegeComplete)
            {
                SiegeAttack();
            }
        }
        else if (script_unit.fight.Alive())
        {
            siege.process = 0;
        }
        else if ((siege.process += seconds) >= AssaultWindow || Record.clan == siege.clan)
        {
            SiegeFalse();
        }
    }

    private void Offer(ClassGlobalMapUnit pool, int clan, int firstType)
    {
        for (int type = firstType; type < script_info.clan[clan].units.Length; type++)
        {
            if (Rand.OneIn(2))
            {
                pool.unit.Add(ClassGlobalTypeUnit.Of(clan, type, Rand.Range(1, 5)));
            }
        }
    }

    private void Stock(ClassInventoryItemList shelf, ClassInventoryItem item)
    {
        shelf.item.Add(item);
        AddProductPrice(item, 1);
    }
}
