/*
 * Checks the widgets of the battle screen on the 1280 by 720 stage that Desk provides. Each test
 * puts its widget on a bare entity or on the page, lets it settle for three ticks where it needs
 * the pointer, and plays a finger through Down, Move and Up. The outcome is read from the widget's
 * own fields, from Prefs or from the recorded draw calls.
 */
using Oathfield.Scenes;

namespace Oathfield.Tests;

public class BattleWidgetTests : Desk
{
    [Fact]
    public void ASwipeStrikesAlongItsDirectionAndTheFourthEndsTheHint()
    {
        var area = Put(new gui_attack_area { radius_max = 1, press_timer_max = 1, draw_help = true }, 0.5f, 0, 0.5f, 1);
        Settle();
        Drag(800, 300, 850, 300);
        // A swipe of 50 pixels ends as a press without direction. The next one, 141 pixels long,
        // gives its whole offset, with negative y pointing up.
        Assert.Equal((true, true, Vector2.Zero), (area.pressed, area.pressed_end, area.kick_direction));
        Drag(800, 300, 900, 200);
        Assert.Equal(new Vector2(100, -100), area.kick_direction);
        Click(800, 300);
        Assert.True(area.draw_help);
        // After two drags and a click this is the fourth press, so the hint goes out and fire_help
        // is stored.
        Click(800, 300);
        Assert.Equal((false, 1), (area.draw_help, Prefs.GetInt("fire_help")));
    }

    [Fact]
    public void ACancelledSwipeEndsWithoutAStrike()
    {
        var area = Put(new gui_attack_area(), 0, 0, 1, 1);
        Settle();
        Down(800, 300);
        // The finger stays down, so only the caught pointer can have ended the swipe.
        Input.PointerCaught = true;
        Stage.Tick();
        Assert.False(area.draw_arrow || area.start_pressed || area.pressed || area.pressed_end);
    }

    [Fact]
    public void TheFireButtonWakesLateAndHoldsOnlyAFingerThatCameDownOnIt()
    {
        var button = Put(new gui_button_fire(), 0.25f, 0.5f, 1, 1);
        Settle();
        Click(320, 360);
        Assert.False(button.pressed_end);

        Stage.Tick(30);
        Drag(900, 360, 320, 360);
        Assert.Equal((false, true), (button.pressed, button.pressed_end));
        Drag(320, 360, 920, 360);
        // The finger travels 600 pixels: kick_direction keeps them all, while joystick_position
        // stops at 200.
        Assert.Equal((true, new Vector2(600, 0), new Vector2(200, 0)), (button.pressed, button.kick_direction, button.joystick_position));
    }

    [Fact]
    public void TheJoystickJumpsUnderTheFingerHasADeadZoneAndGoesHome()
    {
        var stick = Put(new in_joystick { keyboard = true }, 0.25f, 0.5f, 1, 1);
        Settle();
        Down(160, 360);
        // A way of 40 pixels from the new centre lies in the dead zone, and 160 give a direction
        // of length 1.
        Move(160, 320);
        Assert.Equal((new Vector2(160, 360), Vector2.Zero), (stick.position1, stick.direction));
        Move(160, 200);
        Assert.Equal(new Vector2(0, -1), stick.direction);
        Up();
        Stage.Input.Press(Key.D);
        Settle();
        Assert.Equal((new Vector2(320, 360), Vector2.UnitX), (stick.position1, stick.direction));
    }

    [Fact]
    public void AHandleFollowsOnlyATouchThatBeganOnIt()
    {
        var handle = Put(new gui_move_button(), 0.5f, 0.5f, 0.05f, 0.05f);
        Settle();
        Drag(500, 360, 645, 360);
        Settle();
        // The handle moves by the finger's way, 320 and -180 pixels or a quarter of the screen
        // each. It keeps the 5 pixels between its position and the grip instead of jumping under
        // the finger.
        Drag(645, 360, 965, 180);
        Assert.Equal(new Vector3(0.75f, 0.25f, 0), handle.Entity.LocalPosition);
    }

    [Fact]
    public void HitMarkersRiseInTurnAndTheWidgetSleepsAfterTheLast()
    {
        CoreObjects.Settings().game_settings.visual_damage = true;
        var markers = Put(new gui_damage { update = true, Enabled = false }, 0.5f, 0.5f, 0.1f, 0.1f);
        markers.AddElement(0, "10%");
        Stage.Tick(12);
        markers.AddElement(0, "20%");
        Stage.Tick(35);
        // The first marker is 47 ticks old and gone, the second shows at 35.
        Assert.Equal(["20%"], Texts);
        Stage.Tick(30);
        Assert.False(markers.Enabled);
    }

    [Fact]
    public void ThreeScorePlatesKeepTheirSides()
    {
        var game = new Entity("Game") { Active = false }.Add(new sc_game { team = [new() { controll_points = 1 }, new(), new()] });
        var score = Page.Against(Align.Top, 100, 40).GuiScore();
        score.script_input = game.Entity.Add(new sc_input { script_game = game });
        Settle();
        // The second pass catches plates that drift because positions add up from frame to frame.
        for (int pass = 0; pass < 2; pass++)
        {
            Stage.Tick();
            Assert.Equal([560, 640, 440], Drawn.Where(call => call.Picture == score.tex_score).Select(call => call.Box.X));
        }
    }

    [Fact]
    public void WeaponsAndSquadsAreChosenByATap()
    {
        var ring = Put(new gui_weapon_new { slot_size = 1, slot_step = 0.5f, select_num = 5 }, 0.5f, 0.5f, 1, 1);
        ring.weapon = [new() { info = new() }, new() { info = new() }, new() { info = new() }];
        var squads = Page.At(0, 0, 300, 60).GuiSquads(4);
        squads.objects = [new(), new()];
        Settle();
        Assert.Equal(2, ring.select_num);
        Down(740, 260);
        Assert.True(ring.selected);
        // Cleared while the finger is still down: it must stay false, as the ring chooses at touch
        // down and not at release.
        ring.selected = false;
        Up();
        Click(90, 30);
        Click(210, 30);
        Assert.Equal((0, false, 1, true), (ring.select_num, ring.selected, squads.select_num, squads.select));
    }
}
