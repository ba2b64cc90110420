/*
 * Sets up a campaign for testing conversations and offers short ways to steer them. The
 * constructor picks the people and fills the tavern's news. Meet or Address then opens a talk,
 * Choose presses replies, and Speech and Replies read what is shown, while Holds and Do run a
 * single condition or function without a talk. The static helpers act on the running campaign, so
 * a Parley must exist first.
 */
using Oathfield.Content;

namespace Oathfield.Tests;

/// <summary>A new campaign with a lord, his king, robbers and a tavern to talk to.</summary>
internal sealed class Parley : LiveCampaign
{
    public const int Hero = 60;

    /// <summary>
    /// The seed is fixed, so the searches below work on the same armies in each run.
    /// </summary>
    public Parley() : base(seed: 3)
    {
        Info.Save();
        Windows.Close();
        // Only armies led by the computer that are not bound for a place are considered.
        var armies = Game.unit.FindAll(army => army.script_bot.Alive() && !army.script_move!.target_build.Alive());
        Robbers = armies.Find(army => army.global_unit.clan == (int)EnumClanName.Bandits)!;
        // He must belong to a main clan and not be a king himself, so that Lord and King are two
        // people.
        Lord = armies.Find(army => army.global_unit.king == 0 && Info.current_mod.main_clans.Contains(army.global_unit.clan))!;
        King = Game.unit[Info.clan[Lord.global_unit.clan].king];
        Lord.global_unit.player_relation = King.global_unit.player_relation = 0;

        var bystander = new Entity("Townsman") { Active = false };
        Talk.script_talk_man = Townsman = bystander.Add(new sc_bot_town { dialog = new int[7], see_unit_tavern = new bool[3] });
        Talk.build_info = new()
        {
            bookseller = true,
            books = [0, 1],
            heroes_info = [.. Info.current_mod.hero.Select((_, i) => News(i))],
        };

        // Hero 0 is unknown, hero 1 is known but unpaid, and heroes from 2 on are known and paid
        // for, so all three cases are at hand.
        static ClassFIHeroInfo News(int hero) => new() { know = hero > 0, pay = hero > 1, pay_price = 150, build = 1, clan = 1 };
    }

    public static sc_dialog Talk => sc_dialog.instance;

    public static string Speech => Plain(Talk.text_answer.Text);

    public static string[] Replies => [.. Talk.button_dialog.Select(reply => Plain(reply.text.Text))];

    public sc_global_unit Lord { get; }

    public sc_global_unit King { get; }

    public sc_global_unit Robbers { get; }

    public sc_bot_town Townsman { get; }

    public static void Meet(sc_global_unit army, bool caught = false)
    {
        Windows.Close();
        // The order decides who attacks: normally the player, but the army when he is caught.
        Game.HitUnit(caught ? army : Player, caught ? Player : army, false);
    }

    public static void Address(EnumDialog kind, int townsperson) =>
        Windows.OpenDialog(kind, Info.GetClanUnit((int)EnumClanName.Town, townsperson), false, 1);

    /// <summary>Presses, one after the other, the replies that hold these words.</summary>
    public static void Choose(params string[] replies)
    {
        foreach (string words in replies)
        {
            // Replies are read anew for each word, because a press may change them. The first
            // match wins.
            int found = Array.FindIndex(Replies, reply => reply.Contains(words));
            Assert.True(found >= 0, $"'{words}' is not among: {string.Join(" | ", Replies)}");
            Talk.button_dialog[found].Press();
        }
    }

    public static bool Holds(string condition) => Talk.CheckConditionElement(Conversations.Condition(condition));

    public static void Do(string function) => Talk.FunctionElement(Conversations.Function(function));

    /// <summary>The chance in a hundred that the player convinces.</summary>
    public static void SetEloquence(int chance)
    {
        Info.player_unit.skills.skill[(int)EnumSkill.Persuasion].score = chance;
        // Charisma is cleared so that it adds nothing to the chance set through persuasion.
        Info.player_unit.skills.base_skill[(int)EnumBaseSkill.Charisma].score = 0;
    }

    public void SetSoldiers(int count)
    {
        var recruit = Lord.global_unit.unit[^1];
        // Entry 0, the player himself, stays. A count of 0 leaves him alone, and 5 adds one entry
        // of five fit men.
        Player.global_unit.unit.RemoveRange(1, Player.global_unit.unit.Count - 1);
        if (count > 0)
        {
            Player.global_unit.unit.Add(new() { clan = recruit.clan, type = recruit.type, count = count, count_alive = count });
        }

        // The totals must be recounted after the list has been changed by hand.
        Player.ColculateSolders();
    }

    public void Tap(Key key)
    {
        Stage.Input.Press(key);
        Stage.Tick();
        Stage.Input.Release(key);
        Stage.Tick();
    }
}
