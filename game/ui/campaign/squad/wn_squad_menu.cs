namespace Drel;

/// <summary>The specialists of the player's army, and the way to its soldiers and its prisoners.</summary>
public class wn_squad_menu : sc_window
{
    public UiText[] skills_info = [];

    /// <summary>In the order of the lines. A skill that the whole party adds up has no holder.</summary>
    public static (EnumSkill Skill, int Score, int? Holder)[] Specialists(ClassGlobalMapUnit party) =>
    [
        (EnumSkill.Engineering, party.engineering, party.enginer),
        (EnumSkill.Tactics, party.tactics, party.tactic),
        (EnumSkill.Scouting, party.scouting, party.scout),
        (EnumSkill.Surgery, party.surgery, party.surgeon),
        (EnumSkill.WoundDressing, party.bandaging, party.bandager),
        (EnumSkill.Veterinary, party.veterinary, party.veterinar),
        (EnumSkill.Training, party.training, party.trainer),
        (EnumSkill.Trade, party.trading, party.trader),
        (EnumSkill.Seamanship, party.shipping, party.shipper),
        (EnumSkill.Packing, party.packaging, null),
        (EnumSkill.AnimalCare, party.animalcare, null),
        (EnumSkill.WeaponCare, party.weaponcare, party.weaponcarer),
        (EnumSkill.Looting, party.booting, null),
    ];

    public override void Activate() => LoadSkills();

    public void LoadSkills()
    {
        var party = script_global_windows.global_unit ?? script_info.player_global_unit;
        foreach (var (text, (skill, score, holder)) in skills_info.Zip(Specialists(party)))
        {
            text.Text = sc_language.Pair(language.skills[(int)skill], score);
            if (holder is { } place && party.unit.ElementAtOrDefault(place) is { } entry)
            {
                text.Text = sc_language.Join(text.Text, " (", script_info.GetClanUnit(entry).name_text, ")");
            }
        }
    }

    public void ButtonSquad() => Open(EnumGwnTypeUnits.squad, script_info.player_global_unit.unit, wn_squad_units.SoldierPrice);

    public void ButtonPrisoners()
    {
        var prisoners = script_info.player_global_unit.prisoner;
        if (prisoners.Count == 0)
        {
            script_global_windows.Help(language[MessageText.NoPrisoners]);
        }
        else
        {
            Open(EnumGwnTypeUnits.prisoners, prisoners, wn_squad_units.PrisonerPrice);
        }
    }

    private void Open(EnumGwnTypeUnits mode, List<ClassGlobalTypeUnit> entries, int price) =>
        script_global_windows.OpenUnits(mode, script_info.player_global_unit, entries, price);
}
