namespace Oathfield.Scenes;

/// <summary>A soldier described in a few words and equipped with middling things from the catalogue, for drills and tests.</summary>
public sealed record Recruit(EnumWeaponLocalType Weapon)
{
    private const int BattleBot = 0;
    private const int NoDriver = 2;

    public bool Shield { get; init; }

    public bool Horse { get; init; }

    /// <summary>Takes a spear that can be couched.</summary>
    public bool Lance { get; init; }

    public bool Bot { get; init; }

    public bool Player { get; init; }

    /// <summary>Played by the crowd's baked player instead of the animator.</summary>
    public bool Baked { get; init; } = true;

    /// <summary>The score of every skill.</summary>
    public int Skill { get; init; } = 40;

    /// <summary>The catalogue number of the item of middling price among those that fit.</summary>
    public static int Middling(EnumObjectType family, Predicate<ClassObject>? fits = null)
    {
        var offers = sc_info.instance.objects.Index()
            .Where(offer => offer.Item.type == (int)family && (fits?.Invoke(offer.Item) ?? true))
            .OrderBy(offer => offer.Item.price)
            .ToList();
        return offers[offers.Count / 2].Index;
    }

    public sc_man Enlist(int team, Vector3 place, float heading)
    {
        var game = sc_game.instance;
        game.horses_active = true;
        int clan = game.team[team].clan;
        var man = game.CreateUnit(
            Unit(), clan, 0, place, new Vector3(0, heading, 0), Player, team, null, Bot ? BattleBot : NoDriver, false, Baked);
        if (Player)
        {
            man.Entity.Layer = Layers.Player;
        }

        return man;
    }

    private ClassGlobalUnit Unit()
    {
        var unit = new ClassGlobalUnit { name = Weapon.ToString(), level = 10 };
        Array.ForEach(unit.skills.skill, skill => skill.score = Skill);
        Array.ForEach(unit.skills.base_skill, skill => skill.score = Skill / 4);
        unit.armor = [.. unit.armor.Select(_ => new ClassInt(0))];
        Give(EnumUnitArmor.Helmet, Middling(EnumObjectType.Helmet));
        Give(EnumUnitArmor.BodyArmour, Middling(EnumObjectType.Armour, item => item.value is not [true, ..]));
        Give(EnumUnitArmor.Boots, Middling(EnumObjectType.Boots));
        Give(EnumUnitArmor.Shield, Shield ? Middling(EnumObjectType.Shields) : 0);
        Give(EnumUnitArmor.Horse, Horse ? Middling(EnumObjectType.Horses) : 0);
        if (Weapon >= EnumWeaponLocalType.bow)
        {
            Give(EnumUnitArmor.Bow, Middling(EnumObjectType.Bows, IsWeapon));
        }
        else if (Weapon != EnumWeaponLocalType.hand)
        {
            Give(EnumUnitArmor.Sword, Middling(EnumObjectType.Swords, IsWeapon));
        }

        return unit;

        void Give(EnumUnitArmor slot, int item) => unit.SetItemIndex((int)slot, item);
    }

    private bool IsWeapon(ClassObject item) =>
        item.type2 == (int)Weapon && item.value is not [_, true, ..] && (!Lance || item.value is [true, ..]);
}
