/// <summary>A stall of the market: each of its buttons lays out one category of goods and opens a shop on them.</summary>
public class gwn_shop_objects : sc_window
{
    // Values of `index`.
    public const int Armour = 0;
    public const int Weapons = 1;
    public const int Engines = 2;
    public const int Horses = 3;
    public const int Sundries = 4;
    public const int Provisions = 5;
    public const int Learning = 6;

    /// <summary>It opens the goods shop instead of the equipment shop.</summary>
    public bool shop2;
    public gui_button2? button_ships;
    public gui_button2? button_back;
    public gui_button2[] button = [];

    /// <summary>For each button its catalogue numbers or, with <see cref="product"/>, its <see cref="EnumProduct"/>.</summary>
    public ClassListInt[] objects = [];

    /// <summary>For each button, the player's inventory that purchases go to.</summary>
    public int[] inventory_type = [];

    /// <summary>The sub-table of `shop_objects` that names the buttons.</summary>
    public int index;

    /// <summary>It offers the town's own stock.</summary>
    public bool product;

    /// <summary>The category that was opened last.</summary>
    public int Current { get; private set; }

    public override void Activate() =>
        WindowKit.ShowObjectOf(button_ships, script_global_windows.shop_build.script_unit.global_unit.type == EnumGlobalUnitType.Port);

    public void ButtonPressed(int _index)
    {
        var manager = script_global_windows;
        Current = _index;
        if (_index < inventory_type.Length)
        {
            manager.inventory_index = inventory_type[_index];
        }

        (manager.inventory_max, manager.inventory_type) = (0, EnumGwnInventoryType.shop);
        manager.sh_objects = script_global_game.all_products ? Everything(_index) : product ? Stock(_index) : Catalogue(_index);
        if (shop2)
        {
            manager.WindowObject(EnumGWN.shop2)!.Get<gwn_shop2>()!.product = product;
        }

        manager.OpenWindow(shop2 ? EnumGWN.shop2 : EnumGWN.shop, true);
    }

    protected override void OnFrame()
    {
        if (WindowKit.TakePress(button_ships))
        {
            script_global_windows.OpenWindow(EnumGWN.shop_ship, true);
        }
        else if (WindowKit.TakePress(button_back))
        {
            script_global_windows.Back();
        }
        else if (Array.FindIndex(button, WindowKit.TakePress) is >= 0 and var pressed)
        {
            ButtonPressed(pressed);
        }
    }

    private List<ClassInventoryItem> Everything(int category)
    {
        EnumUnitArmor? slot = (index, category) switch
        {
            (Armour, <= (int)EnumUnitArmor.Shield) => (EnumUnitArmor)category,
            (Weapons, 0 or 6) => EnumUnitArmor.Sword,
            (Weapons, _) => EnumUnitArmor.Bow,
            (Horses, _) => EnumUnitArmor.Horse,
            _ => null,
        };
        return slot is null ? [] : Functions.ReturnInvetoryItem(script_info_simple.armor[(int)slot].value, 100, 100);
    }

    private List<ClassInventoryItem> Stock(int category)
    {
        int kind = script_global_windows.shop_product_type = objects[category].value[0];
        return script_global_windows.global_unit_1.script_build!.product.ElementAtOrDefault(kind)?.item ?? [];
    }

    private List<ClassInventoryItem> Catalogue(int category)
    {
        var founders = script_info.clan[script_global_windows.global_unit_1.global_unit.old_clan];
        int[] native = founders.shop.ElementAtOrDefault(index)?.type.ElementAtOrDefault(category)?.obj ?? [];
        var numbers = objects[category].value.Where(number => number != 0).Concat(native);
        return [.. numbers.Select(number => Functions.ReturnInvetoryItem(number, Rand.Range(50, 100), 100))];
    }
}
