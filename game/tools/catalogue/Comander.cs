/// <summary>
/// Authoring commands on the catalogue, or on the profile object, beside it. A copy makes the target refer to the source's own record;
/// the two part again when the catalogue is stored and read.
/// </summary>
public partial class Comander : Component
{
    private sc_info Info => Get<sc_info>()!;

    private sc_info_simple Profile => Get<sc_info_simple>()!;

    private ClassClan Source => Info.clan[Info.copy_clan];

    private ClassClan Target => Info.clan[Info.paste_clan];

    public void AddClan() => Info.clan.Add(Source);

    public void CopyClan() => Info.clan[Info.paste_clan] = Source;

    public void AddSquadType() => Target.squad_type = Source.squad_type;

    public void CopyHistory() => Target.player_history = Source.player_history;

    /// <summary>Copies the shelf of boots.</summary>
    public void CopyClanShop() => Target.shop[0].type[2] = Source.shop[0].type[2];

    /// <summary>Gives every clan after France the compositions of France.</summary>
    public void SquadType()
    {
        foreach (var later in Info.clan.Skip((int)EnumClanName.France + 1))
        {
            later.squad_type = Info.clan[(int)EnumClanName.France].squad_type;
        }
    }

    public void SetSquadType() => Info.squad_type[BanditCompositions].squad = Info.clan[(int)EnumClanName.Bandits].squad_type;

    /// <summary>Gives every pair of the current content set's clans, and each clan with itself, a fresh record of peace.</summary>
    public void AddClansRespect()
    {
        var set = Info.mod_type[(int)Info.mod];
        set.clan_respect.Clear();
        for (int i = 0; i < set.all_clans.Count; i++)
        {
            for (int j = i; j < set.all_clans.Count; j++)
            {
                var first = (EnumClanName)Info.clan[set.all_clans[i]].index;
                var second = (EnumClanName)Info.clan[set.all_clans[j]].index;
                set.clan_respect.Add(new ClassClanRespect { name = $"{first}-{second}", clan1 = first, clan2 = second });
            }
        }
    }

    public void HomeOwnerNull()
    {
        foreach (var record in Info.clan.SelectMany(clan => clan.global_unit).SelectMany(list => list.global_unit))
        {
            record.home = record.owner = -1;
        }
    }

    public void ResetOwner()
    {
        foreach (var record in Info.global_unit.Where(record => record.owner == 0))
        {
            record.owner = -1;
        }
    }

    /// <summary>Each category of the linked shop window goes into the first battle shop list that is empty.</summary>
    public void AddArmor()
    {
        if (!Profile.shop.Alive())
        {
            return;
        }

        foreach (var category in Profile.shop.objects)
        {
            FillFirstEmptyList(category.value);
        }
    }

    /// <summary>The four categories of melee weapons go into one empty battle shop list, the bows into the next.</summary>
    public void AddWeapon()
    {
        const int MeleeCategories = 4;
        if (!Profile.shop.Alive())
        {
            return;
        }

        FillFirstEmptyList(Profile.shop.objects.Take(MeleeCategories).SelectMany(category => category.value));
        FillFirstEmptyList(Profile.shop.objects.Skip(MeleeCategories).Take(1).SelectMany(category => category.value));
    }

    public void Replace() => Profile.armor[0] = Profile.armor[2];

    public void CopyText(string textToCopy)
    {
        Log.Info(Entity.Name);
        App.Clipboard = textToCopy;
    }

    // Commands that change nothing.
    public void Button() { }
    public void SetObjectsInfo() { }
    public void CopyGlobalUnits() { }
    public void CopyGlobalUnits2() { }
    public void CopyGlobalUnits3() { }
    public void ObjectsResources() { }
    public void ImageResources() { }
    public void ImageResourcesFlag() { }

    private void FillFirstEmptyList(IEnumerable<int> items) =>
        Array.Find(Profile.armor, list => list.value.Count == 0)?.value.AddRange(items);
}
