/*
 * Starts a conversation directly from the campaign map: townspeople through the dialogue window,
 * with a unit template looked up by number, and armies through a hit between two campaign units.
 * Open windows are closed first in either case.
 */
namespace Oathfield.Tools;

/// <summary>Opens conversations on the campaign map without the journey to them.</summary>
internal static class TalkTour
{
    [Command("show-talk", "KIND NUMBER [caught]: talks to the army (Lord), or to the townsperson's template, of that number")]
    private static void Show(string[] words)
    {
        var (kind, number) = (Enum.Parse<EnumDialog>(words[0]), int.Parse(words[1]));
        var (campaign, info) = (sc_global_game.instance, sc_info.instance);
        global_windows.instance.Close();
        if (kind != EnumDialog.Lord)
        {
            global_windows.instance.OpenDialog(kind, info.GetClanUnit((int)EnumClanName.Town, number), false, Backdrop.Street);
        }
        else if (words is [.., "caught"])
        {
            // The order of the two units decides who hits whom: here the army runs into the
            // player, below the player runs into the army.
            campaign.HitUnit(campaign.unit[number], campaign.script_unit, false);
        }
        else
        {
            campaign.HitUnit(campaign.script_unit, campaign.unit[number], false);
        }
    }
}
