/*
 * Lays out the arena's screen and stores its buttons, labels and boards in the fields of sc_arena,
 * which works them from then on. Build places the offer at the bottom left, the purse and the way
 * out at the top right with the progress box below, and a message line across the middle. Texts
 * made with Words.Live read the arena's state through a lambda, so nobody has to push new values
 * to them. The offer, the message and the progress box start hidden.
 */
namespace Oathfield.Scenes;

/// <summary>The board on which the arena offers its fight and takes bets, and what it shows during the rounds.</summary>
public static class ArenaPanel
{
    private const int Depth = Ui.Hud - 100;

    public static void Build(sc_arena arena)
    {
        var screen = Ui.Screen("Arena screen", Depth);
        BuildOffer(arena, screen.Pinned(Align.BottomLeft).Against(Align.BottomLeft, 372, 292, 24).Panel(Ground.Board));

        var corner = screen.Pinned(Align.TopRight).Against(Align.TopRight, 204, 44, 16);
        // The door is cut from the corner first, and the purse panel then fills what is left.
        var door = corner.Right(44);
        BattleScreen.KeyCap(door.Against(Align.BottomRight, 76, 20).Move(0, 22), $"{BattleKeys.Leave}");
        arena.but_quit = door.GuiButton(icon: "exit");
        screen.Root.Add(new HotKey(BattleKeys.Leave, arena.Quit));
        var purse = corner.Panel(Ground.Glass, 8);
        purse.Left(28).Image("money");
        arena.lab_money = purse.GuiLabel(size: 20, align: Align.Right, font: Typeface.Strong);

        BuildProgress(arena, screen.Pinned(Align.TopRight).Against(Align.TopRight, 116, 64, 16).Move(-88, 52).Panel(Ground.Glass, 8));

        arena.lab_info = screen.At(140, 150, 1000, 60).GuiLabel(size: 38, align: Align.Center, font: Typeface.Strong);
        arena.lab_info.Enabled = false;
    }

    private static void BuildOffer(sc_arena arena, Area board)
    {
        arena.gui = board.Entity;
        arena.gui.Active = false;
        // Each cut shrinks the board for the next one, so the order of these calls is the layout:
        // the footer from the bottom, then the sums from the top, and the bets in the remainder.
        var footer = board.Bottom(48, gap: 16);
        arena.but_exit = footer.Left(116).GuiButton();
        arena.but_fight = footer.GuiButton(icon: "sword", main: true);
        arena.lab_profit = Sum(board.Top(36, gap: 4), "crown", 22);
        arena.lab_payment = Sum(board.Top(32, gap: 4), "money", 18);
        board.Top(12, gap: 4).Rule();

        // Empty while the bet is 0, so the line keeps its place but shows nothing.
        board.Strong(Words.Live(() => arena.bet > 0 ? sc_language.Pair(arena.language[TradeText.Bet], arena.bet) : ""), 22, Align.Center);
        var bets = board.Group("Bets");
        arena.gui_bet = bets.Entity;
        var stakes = bets.Bottom(40).Columns(3);
        arena.lab_bet = bets.GuiLabel(size: 17, align: Align.Center);
        arena.but_bet_500 = stakes[0].GuiButton("500");
        arena.but_bet_2500 = stakes[1].GuiButton("2500");
        arena.but_bet_5000 = stakes[2].GuiButton("5000");
    }

    /// <summary>The round, and the kills that let a fallen player go on to the next.</summary>
    private static void BuildProgress(sc_arena arena, Area board)
    {
        // round_index counts from 0, so the first of four rounds reads 1 / 4.
        board.Top(24, gap: 0).Count("star", Words.Live(() => $"{arena.round_index + 1} / {arena.current_type.round.Length}"));
        // A round with winner set has no number of kills to reach, so only the count is shown,
        // such as 3. Otherwise the goal follows, such as 1 / 2.
        board.Count("sword", Words.Live(() => arena.Round.winner ? $"{arena.kills}" : $"{arena.kills} / {arena.Round.win_kill}"));
        board.Entity.Active = false;
        // The watcher sits on the arena's entity and not on the board, because a component on a
        // hidden board would get no frames and could not show it again.
        arena.Entity.Add(new ShownInRounds(arena, board.Entity));
    }

    private static gui_label Sum(Area line, string icon, float size)
    {
        // Uses the line's height for both sides, so the icon stays square in its strip of 36.
        line.Left(36).Middle(line.Height, line.Height).Image(icon);
        return line.GuiLabel(size: size, font: Typeface.Strong);
    }

    private sealed class ShownInRounds(sc_arena arena, Entity board) : Component
    {
        /// <summary>
        /// Follows the current type on each frame, so the box also disappears when a type without
        /// player replaces one that has it.
        /// </summary>
        protected override void OnFrame() => board.Active = arena.current_type.player;
    }
}
