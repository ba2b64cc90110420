using Oathfield.Art.Skinning;
using static Oathfield.Scenes.WindowParts;

namespace Oathfield.Scenes;

// The card of the engine or the oil pot that the player stands at: what it is, how it fares, and the keys that work it.
internal sealed partial class BattleScreen
{
    private static Words Say(EngineText row) => Title(texts => texts[row]);

    private void BuildEngineCard(Area layer)
    {
        const float Width = 264;
        var card = new EngineCard(game);
        var stack = layer.Pinned(Align.BottomRight).Against(Align.BottomRight, Width, 260, Margin).Move(0, -100)
            .Stack(gap: 2, align: Align.BottomLeft);
        card.Body = Hidden(stack);

        var head = stack.Against(Align.Top, Width, 64).Panel(Ground.Glass, 8);
        card.Picture = head.Left(48).Image("catapult");
        card.Title = head.Top(26, gap: 2).Strong("", 18);
        var figures = head.Group("Figures");
        card.Figures = figures.Entity;
        card.Crew = figures.Left(52, gap: 2).Count("army", "", 14);
        var stones = figures.Left(46, gap: 2).Group("Stones");
        (card.StonesHolder, card.Stones) = (stones.Entity, stones.Count("target", "", 14));
        card.Health = figures.Middle(figures.Width, 10).Bar(Stamina);

        card.Aiming = [Hint(MenuParts.Option(OptionText.Mouse), Say(EngineText.Aim)),
            Hint(MenuParts.Option(OptionText.LeftButton), Say(EngineText.Shoot))];
        card.Driving = Hint("W A S D", MenuParts.Option(OptionText.Move));
        card.Joining = Hint(NameOf(BattleKeys.Use), Say(EngineText.Join));
        card.Leaving = Hint(NameOf(BattleKeys.Use), Say(EngineText.Leave));
        card.Pouring = Hint(NameOf(BattleKeys.Use), Say(EngineText.Pour));
        var spent = stack.Against(Align.Top, Width, 30).Panel(Ground.Glass, 4);
        spent.Text(Say(EngineText.Spent), 15, Align.Center);
        card.Spent = spent.Entity;

        var loading = layer.Middle(72, 10).Move(0, 46).Group("Loading");
        (card.LoadingHolder, card.Loading) = (Hidden(loading), loading.Bar(Palette.PaleGold));
        layer.Root.Add(card);

        Entity Hint(Words keys, Words deed)
        {
            var line = stack.Against(Align.Top, Width, 30).Panel(Ground.Glass, 4);
            line.Left(108).Panel(Ground.Slate, 0).Text(keys, 14, Align.Center, Palette.PaleGold);
            line.Text(deed, 15);
            return line.Entity;
        }
    }

    private sealed class EngineCard(sc_game game) : Component
    {
        /// <summary>More shots than this are never counted down to the last.</summary>
        private const int Plenty = 100;

        public Entity Body, Figures, StonesHolder, LoadingHolder, Driving, Joining, Leaving, Pouring, Spent;
        public Entity[] Aiming = [];
        public UiImage Picture, Health, Loading;
        public UiText Title, Crew, Stones;

        private (int Manned, int Places, int Stones) shown;

        protected override void OnLateFrame()
        {
            var player = game.script_player!;
            var man = player.script_man;
            bool onFoot = man.Alive() && !man.script_horse.Alive() && !player.script_near_horse.Alive();
            var served = onFoot ? man!.script_siege : null;
            var pot = onFoot && !served.Alive() ? player.PotAtHand : null;
            var engine = served.Alive() ? served : onFoot && !pot.Alive() ? player.script_near_siege : null;
            engine = engine.Alive() || !onFoot || pot.Alive() ? engine : player.SpentEngineAtHand;
            bool commands = served.Alive() && sc_player.Commands(man!, served);

            Loading.Fill = commands ? served!.LoadedShare : pot.Alive() ? pot.Heat : 1;
            LoadingHolder.Active = Loading.Fill < 1;

            // The weapons and the cries open in the same corner.
            var screen = game.script_input!;
            bool covered = screen.list_weapon.Enabled || screen.input_voice.Active;
            Body.Active = !covered && (engine.Alive() || pot.Alive());
            if (!Body.Active)
            {
                return;
            }

            int kind = engine.Alive() ? (int)engine.type : (int)EngineText.Oil;
            (Title.Text, Picture.Sprite) = (sc_language.instance.engines[kind], player.texture_use[1 + kind]);
            Figures.Active = engine.Alive();
            if (engine.Alive())
            {
                ShowFigures(engine);
            }

            ShowKeys(engine, served.Alive(), commands);
        }

        private void ShowKeys(sc_siege? engine, bool serves, bool commands)
        {
            bool keyboard = !Input.HasTouchScreen;
            foreach (var hint in Aiming)
            {
                hint.Active = keyboard && commands;
            }

            Driving.Active = keyboard && commands && engine!.can_steer;
            Joining.Active = keyboard && engine.Alive() && !serves && engine.TakesCrew;
            Spent.Active = engine.Alive() && engine.projectile_count < 1;
            Leaving.Active = keyboard && serves;
            Pouring.Active = keyboard && !engine.Alive() && !LoadingHolder.Active;
        }

        private void ShowFigures(sc_siege engine)
        {
            Health.Fill = HealthDisplay.Share(engine);
            StonesHolder.Active = engine.projectile_count < Plenty;
            var now = (engine.CountCrew(), engine.place.Length, engine.projectile_count);
            if (now == shown)
            {
                return;
            }

            shown = now;
            (Crew.Text, Stones.Text) = ($"{shown.Manned}/{shown.Places}", shown.Stones.ToString());
        }
    }
}
