/// <summary>The game's physics layers, which of them touch, and the masks that its rays use.</summary>
public static class Layers
{
    /// <summary>Trees, rocks, props: solid scenery that needs no layer of its own.</summary>
    public const int Default = 0;

    public const int IgnoreRays = Physics.IgnoreRaysLayer;
    public const int Water = 4;

    /// <summary>The terrain. Blows pass through it, or every long blade would end its swing in the grass.</summary>
    public const int Ground = 8;

    /// <summary>Walls, houses, stairs, decks and planks.</summary>
    public const int Buildings = 9;

    /// <summary>Siege engines, gates and the bomb.</summary>
    public const int Units = 10;

    /// <summary>Soldiers and ridden horses stand on this layer plus their team.</summary>
    public const int Soldiers = 11;

    /// <summary>Melee triggers stand on this layer plus their team.</summary>
    public const int Weapons = 13;

    /// <summary>Riderless horses, and every horse's head.</summary>
    public const int Horses = 15;

    public const int Stones = 16;
    public const int Player = 17;

    /// <summary>Flying pieces of gates, engines and shields; they lie on scenery and hinder nobody.</summary>
    public const int Debris = 18;

    /// <summary>Unseen walls that stop walkers and nothing else.</summary>
    public const int Fences = 19;

    /// <summary>Triggers that wait for soldiers: doors, flags, the space before a gate.</summary>
    public const int Zones = 20;

    public const int Shields = 31;

    private static readonly LayerMask Men = LayerMask.Of(Soldiers, Soldiers + 1, Player);
    private static readonly LayerMask Walkers = Men | LayerMask.Of(Horses);

    public static readonly LayerMask Static = LayerMask.Of(Ground, Buildings);

    /// <summary>All that a soldier can stand on.</summary>
    public static readonly LayerMask StaticDefault = Static | LayerMask.Of(Default);

    public static readonly LayerMask StaticDefaultWater = StaticDefault | LayerMask.Of(Water);
    public static readonly LayerMask Spawn = Static;

    /// <summary>What must not stand where a man, a horse or an engine enters the battle.</summary>
    public static readonly LayerMask Obstacles = LayerMask.Of(Default, Units);

    /// <summary>The sight of a melee fighter: loose horses hide nobody from him, and an engine stands for its crew.</summary>
    public static readonly LayerMask Swordsman = StaticDefault | Men | LayerMask.Of(Units);

    /// <summary>The sight of archers and engines.</summary>
    public static readonly LayerMask Unit = Swordsman | LayerMask.Of(Horses);

    /// <summary>What arrows and the aim meet.</summary>
    public static readonly LayerMask Kick = Unit | LayerMask.Of(Shields, Water);

    /// <summary>Each row names layers that touch, in both directions; all other pairs pass through each other.</summary>
    private static readonly (LayerMask These, LayerMask Those)[] Matrix =
    [
        (Walkers, Walkers | StaticDefault | LayerMask.Of(Units, Stones, Fences, Zones)),
        (LayerMask.Of(Units), StaticDefault | LayerMask.Of(Units, Fences, Zones)),
        (LayerMask.Of(Stones), StaticDefaultWater | LayerMask.Of(Units)),
        (LayerMask.Of(Debris), StaticDefault | LayerMask.Of(Debris)),
        (StaticDefault, StaticDefault),
        (LayerMask.Of(Weapons, Weapons + 1), LayerMask.Of(Default, Buildings, Units, Horses, Player, Shields)),
        (LayerMask.Of(Weapons), LayerMask.Of(Soldiers + 1, Weapons + 1)),
        (LayerMask.Of(Weapons + 1), LayerMask.Of(Soldiers)),
    ];

    /// <summary>Sets the matrix and what bots may walk on; every scene with soldiers calls it first.</summary>
    public static void Apply()
    {
        for (int first = 0; first < Physics.LayerCount; first++)
        {
            for (int second = first; second < Physics.LayerCount; second++)
            {
                Physics.IgnoreLayers(first, second, !Touch(first, second) && !Touch(second, first));
            }
        }

        Ways.Layers = StaticDefault | LayerMask.Of(Fences);
    }

    private static bool Touch(int first, int second) => Matrix.Any(row => row.These.Has(first) && row.Those.Has(second));
}
