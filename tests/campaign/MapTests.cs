/*
 * Plays the campaign map and the strategic map through simulated pointer, wheel and keys, and
 * probes the land with rays. Most tests start from Quiet, which clears other armies away and
 * stands the player before a French town. Click then turns a point of the world into a pixel and
 * ticks the stage until the press has been handled. Game, Windows, Info and Overlay are static
 * state of the running campaign, so a test holds one campaign at a time and disposes of it at its
 * end.
 */
using Drel;
using Oathfield.Scenes;
using static Oathfield.Tests.LiveCampaign;
using MapMode = Drel.wn_global_map.EnumMod;

namespace Oathfield.Tests;

/// <summary>The campaign's land as the rules feel it, and the player's hand on the map and on the strategic map.</summary>
public sealed class MapTests
{
    /// <summary>
    /// Looked up on each use, like Rig below, so it follows the campaign that is running now.
    /// </summary>
    private static sc_global_map Overlay => sc_global_map.instance;

    private static sc_global_camera Rig => Game.script_camera;

    [Theory]
    [InlineData(EnumMod.Vorlund_14th)]
    [InlineData(EnumMod.World_13th)]
    public void PlacesStandOnDryGroundAndRaysTellLandFromSeaAndFrame(EnumMod set)
    {
        using var campaign = new LiveCampaign(set);
        var survey = Survey.Of(set);
        // A ray from above must meet land, not sea, and at the height where the place stands.
        // Otherwise the place would float or be buried.
        foreach (var place in Game.buildings)
        {
            var ground = Under(place.Entity.Position, Game.lm_global_unit);
            Assert.Equal("", ground.Collider.Entity.Tag);
            Assert.Equal(place.Entity.Position.Y, ground.Point.Y, 0.01f);
        }

        var tags = new HashSet<string>();
        // Walks diagonally over the map, 20 down for each 40 across, and the remainder brings X
        // back when it passes the right edge. With a width of 1000, 540 becomes 40, while -480
        // stays as it is, because the C# remainder keeps the sign.
        for (var spot = survey.Corner + new Vector2(20); spot.Y < survey.Size.Y / 2; spot += new Vector2(40, 20))
        {
            var point = new Vector3(spot.X % (survey.Size.X / 2), 0, spot.Y);
            tags.Add(Under(point, Game.lm_global_unit).Collider.Entity.Tag);
            // The same spot is asked again on the landscape layer, and its area must agree with
            // the survey the map is built from.
            var area = Under(point, Game.lm_landscape_ray).Collider.Get<drel_global_nature_area>()!;
            Assert.Equal(survey.At(new Vector2(point.X, point.Z)).Landscape, area.landscape);
        }

        // The set proves that the walk met both land and sea, and nothing else within the frame.
        Assert.Equal(["", "global_water"], tags.Order());
        // A point 30 beyond the right edge must meet the frame's collider.
        Assert.Equal("map_collider", Under(new Vector3(survey.Size.X / 2 + 30, 0, 0), Game.lm_global_unit).Collider.Entity.Tag);
        Assert.NotEmpty(Game.target);
        Assert.Contains(Game.buildings, place => place.global_unit.clan == (int)EnumClanName.France
            && Vector3.Distance(place.Entity.Position, Player.Entity.Position) < 25);
    }

    [Fact]
    public void ABeatenPlayerIsSeenAtOnceAtAFarRefuge()
    {
        using var campaign = new LiveCampaign();
        // The player starts at the place farthest from his refuge, so the defeat has to move him a
        // long way.
        Game.script_unit_move.JumpTo(Game.buildings.MaxBy(Player.Refuge()!.DistanceTo)!.Entity.Position);
        campaign.Run(1);
        Enlist(10, fit: 10).experience = 1000;
        Game.CheckExperience(false);
        // Guards the last check: the arrow must be lit by the experienced recruits first, or its
        // absence after the defeat would prove nothing.
        Assert.True(Game.lab_squad_arrow!.Enabled);
        Player.Loss(Game.unit[1].global_unit);
        campaign.Run(0.3f);
        Assert.Equal((true, false), (Player.draw_name, Game.lab_squad_arrow.Enabled));
    }

    [Fact]
    public void AClickWalksOrOpensWhatItMeetsAndADragOnlyTurnsTheView()
    {
        using var campaign = Quiet(out var town);
        var goal = Game.GetPosition(Player.Entity.Position + new Vector3(30, 0, 0));
        Click(campaign, Rig.main_camera, goal);
        Assert.True(Vector3.Distance(Game.script_unit_move.target_position, goal) < 0.5f);
        // The target marker hovers one unit above the point that was clicked.
        Assert.True(Vector3.Distance(Game.script_global_player.target.Position, goal + Vector3.Up) < 0.5f);
        Assert.True(campaign.Stage.TickUntil(() => !Game.script_unit_move.move, seconds: 5));

        // The pitch is kept because the drag tilts the camera to its limit, and the later clicks
        // need the town back in view.
        float pitch = Rig.GetAngle();
        campaign.Stage.Input.PointAt(400, 300);
        campaign.Stage.Input.Press(Key.Mouse0);
        // Drags from 300 to 612 in steps of 8 pixels, which is enough to reach angle_max.
        for (int step = 0; step < 40; step++)
        {
            campaign.Stage.Tick();
            campaign.Stage.Input.PointAt(400, 300 + 8 * step);
        }

        campaign.Stage.Input.Release(Key.Mouse0);
        campaign.Stage.Tick(3);
        // Letting go after a drag must not count as a click, so no march may begin.
        Assert.Equal((Rig.angle_max, false), (Rig.GetAngle(), Game.script_unit_move.move));
        Rig.SetAngle(pitch);

        Click(campaign, Rig.main_camera, town.Entity.Position);
        Assert.Equal((EnumGWN.unit_info, town), (Open, Windows.unit_1[0]));
        // The first click on a town opens its window, and a second one on the same town closes it
        // and sends the player there.
        Click(campaign, Rig.main_camera, town.Entity.Position);
        Assert.Equal((EnumGWN.none, town), (Open, Game.script_unit_move.target));

        campaign.Stage.Tick(20);
        Game.script_unit_move.Stop();

        // A second click on the way back from its soldiers is no order to march.
        Click(campaign, Rig.main_camera, town.Entity.Position);
        Windows.OpenSquadOf(town);
        Windows.Back();
        Click(campaign, Rig.main_camera, town.Entity.Position);
        Assert.Equal((EnumGWN.unit_info, false), (Open, Game.script_unit_move.move));
        Windows.Close();

        campaign.Stage.Tick(20);
        // With an army on the same spot the click has two candidates, so a list opens, with the
        // army before the town.
        Game.unit[1].Entity.Position = town.Entity.Position;
        Click(campaign, Rig.main_camera, town.Entity.Position);
        Assert.Equal(EnumGWN.many_units, Open);
        Assert.Equal([Game.unit[1], town], Windows.unit_0);
    }

    [Fact]
    public void AClickOnAKeepChoosesItThoughTheGroundBehindLiesFarOff()
    {
        using var campaign = Quiet(out var town);
        var hand = Game.script_global_player;
        // Climbs the screen pixel by pixel from the town's foot and takes the highest pixel that
        // still shows the town while the ground behind it is too far off to find it. Last throws
        // if there is no such pixel, so the test cannot pass on an ordinary click.
        var keep = Enumerable.Range(1, 200).Select(step => Rig.main_camera.WorldToScreen(town.Entity.Position) + new Vector3(0, step, 0))
            .Select(pixel => new Vector2(pixel.X, pixel.Y))
            .Last(pixel => hand.ShownAt(pixel) == town && hand.PointAt(pixel) is { } ground && !hand.FindNearUnit(ground).Contains(town));
        // WorldToScreen counts Y from the bottom and the pointer from the top, hence the flip: on
        // a screen 720 high, 300 becomes 420.
        campaign.Stage.Input.Click(keep.X, Screen.Height - keep.Y);
        campaign.Stage.Tick(4);
        Assert.Equal((EnumGWN.unit_info, town), (Open, Windows.unit_1[0]));
    }

    [Fact]
    public void AnArmyWithinATownIsShownBeforeItsWallsAndIsChosenThere()
    {
        using var map = new QuietMap();
        var town = QuietMap.Place(QuietMap.France, sc_info.TownLevel);
        Player.script_move!.JumpTo(town.Entity.Position + Vector3.UnitX * 50);
        // The lord is put at the town's very centre. His figure must nevertheless be shown outside
        // the town's radius, and a search from there must find him alone.
        var lord = map.Lord(QuietMap.France, town, distance: 0);

        // His figure comes into sight some time after the camera.
        map.Until(() => town.DistanceTo(lord.ShownPosition) > town.global_unit.scale * MapPieces.PlaceScale
            && Game.script_global_player.FindNearUnit(lord.ShownPosition).SequenceEqual([lord]), seconds: 30);
    }

    [Fact]
    public void NoNameOnTheStrategicMapCoversAnother()
    {
        using var campaign = Quiet(out _);
        Windows.OpenMap(MapMode.Map);
        // Checked at two zooms, since the space between names changes with the size of the view.
        foreach (float size in (float[])[200, 450])
        {
            Overlay.current_camera!.OrthographicSize = size;
            campaign.Stage.Tick(2);
            var names = Overlay.names.Select(label => label.txt_name).Where(name => name.Enabled)
                .Select(name => new Rect(name.Rect.ScreenPosition / Gui.Scale - name.PreferredSize * 0.38f, name.PreferredSize * 0.76f))
                .ToList();
            // Hiding all the names would also avoid overlaps, so more than a third must remain
            // visible.
            Assert.True(names.Count > Overlay.names.Count / 3);
            // A box overlaps itself, so exactly one match means that no other name touches it. The
            // boxes are 76 percent of the text size, which lets bare margins meet.
            Assert.All(names, name => Assert.Single(names, name.Overlaps));
        }
    }

    [Fact]
    public void HintsGoAsTheyAreFollowedAndTheMarginsKeepPressesOut()
    {
        using var campaign = Quiet(out _);
        var hud = Game.script_global_input;
        Assert.Equal(EnumInputHelp.Zoom, hud.current_help);
        campaign.Stage.Input.Scroll(100);
        campaign.Stage.Tick(2);
        // Scrolling as far in as the camera goes fulfils the zoom hint and brings up the one for
        // turning. Turning with W then ends the hints, and the stored 2 records that.
        Assert.Equal((Rig.distance_min, EnumInputHelp.Rotate), (Rig.distance, hud.current_help));
        campaign.Stage.Input.Press(Key.W);
        campaign.Stage.Tick(30);
        Assert.Equal((EnumInputHelp.None, 2), (hud.current_help, Prefs.GetInt("InputHelp")));

        // Presses count only between the margins: the lower bound lies between 47 and 49, the
        // upper between 671 and 673.
        Assert.Equal([false, true, true, false], new[] { 47, 49, 671, 673 }.Select(y => hud.CanPress(new Vector2(1, y))));
    }

    [Fact]
    public void TravelTeachesAndStandingDoesNot()
    {
        using var campaign = Quiet(out _);
        bool riding = Info.player_unit.GetItem((int)EnumUnitArmor.Horse).index != 0;
        // Travel trains riding if the horse slot is filled and athletics if not, so the test
        // watches the skill that this player would use.
        var skill = Info.player_unit.skills.skill[(int)(riding ? EnumSkill.Riding : EnumSkill.Athletics)];
        // Score and experience are compared together, so a gain in either one shows.
        var before = (skill.score, skill.experience);
        campaign.Run(11);
        Assert.Equal(before, (skill.score, skill.experience));
        // The same 11 seconds run again, now with the player on a 30-unit way at speed 1, so that
        // movement is what differs between the two checks.
        Game.script_unit_move.speed = 1;
        Game.script_unit_move.Go(Player.Entity.Position + new Vector3(30, 0, 0));
        campaign.Run(11);
        Assert.NotEqual(before, (skill.score, skill.experience));
    }

    [Fact]
    public void TheMoneyButtonGrantsOnceAMinute()
    {
        using var campaign = Quiet(out _);
        var button = Game.input_ob!.GetInChildren<ButtonMoney>()!;
        button.Enabled = button.intrnetAn = true;
        campaign.Stage.Tick();
        int money = Info.money;
        // Two presses follow each other closely, but the money may grow by 500 only once. After 61
        // seconds the button is available again.
        for (int press = 0; press < 2; press++)
        {
            campaign.Stage.Input.Click(button.rect.Center.X, button.rect.Center.Y);
            campaign.Stage.Tick(5);
        }

        Assert.Equal(money + 500, Info.money);
        campaign.Run(61);
        Assert.True(button.Enabled);
    }

    [Fact]
    public void TheStrategicMapGlidesZoomsAndSendsThePlayerOnlyWhenAsked()
    {
        using var campaign = Quiet(out _);
        Windows.OpenMap(MapMode.Map);
        // The map opens at half the distance between its zoom limits: limits of 100 and 500 would
        // give 200.
        Assert.Equal((Overlay.limit_zoom.Y - Overlay.limit_zoom.X) / 2, Overlay.GetCameraOrthographicSize());
        campaign.Stage.Input.Scroll(100);
        campaign.Stage.Tick(2);
        Assert.Equal((Overlay.limit_zoom.X, false, false),
            (Overlay.GetCameraOrthographicSize(), Overlay.content_states.Entity.Active, Overlay.content_icons.Entity.Active));

        var start = Overlay.GetCameraPos();
        // A target only 15 away starts no glide, and target_help stays zero, which means that none
        // is under way. One 100 away does start, and the camera stops at most 10 short without
        // running past it.
        Overlay.TargetHelp(start + new Vector3(15, 0, 0));
        Assert.Equal(Vector3.Zero, Overlay.target_help);
        Overlay.TargetHelp(start + new Vector3(100, 0, 0));
        Assert.True(campaign.Stage.TickUntil(() => Overlay.target_help == Vector3.Zero, seconds: 10));
        Assert.InRange(Overlay.GetCameraPos().X - start.X, 90, 100);

        var goal = Game.GetPosition(Overlay.GetCameraPos());
        // The same click is made twice: without the target toggle it leaves the player standing,
        // with it he sets out and the target icon appears.
        Click(campaign, Overlay.current_camera!, goal);
        Assert.False(Game.script_unit_move.move);
        var window = Windows.Opened<wn_global_map>()!;
        window.toggle_target.Click();
        Click(campaign, Overlay.current_camera!, goal);
        Assert.True(Vector3.Distance(Game.script_unit_move.target_position, goal) < 1);
        Assert.True(Overlay.icon_target!.IsEnabled());
        window.BackRoot();
        Assert.Equal((false, Rig.main_camera), (Overlay.Entity.Active, Camera.Main));
    }

    [Theory]
    [InlineData(MapMode.ArmyAttack)]
    [InlineData(MapMode.ArmyDefence)]
    [InlineData(MapMode.ArmyPoint)]
    [InlineData(MapMode.DialogAttack)]
    public void AKingChoosesTargetsOnTheStrategicMap(MapMode mode)
    {
        using var campaign = Quiet(out var own);
        var enemy = Game.buildings.Find(place => place.global_unit is { clan: (int)EnumClanName.Mongols, type_level: sc_info.TownLevel })!;
        var clan = own.GetClan();
        // The player joins the clan before being crowned, and war is declared so that the Mongol
        // town becomes a lawful target.
        Player.NewClan(clan.index);
        Info.SetKing(Player, ClassGlobalMapUnit.KingTitle);
        Game.DeclareWarSingle(clan.index, enemy.global_unit.clan, false, 0, "", false);
        var lord = Game.unit[clan.unit[1]];
        var army = clan.clan_ai!.CreateArmy([lord], false)!;
        // From a dialogue the order goes to a single lord, in the other modes to an army, and the
        // goal is read from the same one at the end.
        if (mode == MapMode.DialogAttack)
        {
            Windows.OpenMap(mode, lord);
        }
        else
        {
            Windows.OpenMap(mode, army);
        }

        var window = Windows.Opened<wn_global_map>()!;
        Assert.Equal(2, window.list_top_panel.elements.Count);
        // Defence accepts only an own place and attack only an enemy one. ArmyPoint accepts both,
        // so only there does the label of the wrong place stay visible.
        var (right, wrong) = mode == MapMode.ArmyDefence ? (own, enemy) : (enemy, own);
        Assert.Equal(mode == MapMode.ArmyPoint, Overlay.names.Find(label => label.target == wrong)!.Entity.Active);
        Overlay.current_camera!.OrthographicSize = 200;
        // The wrong place is clicked first. The button is checked before each click, so on the
        // second pass a disabled button proves that the wrong place was refused; in ArmyPoint it
        // is enabled from the start.
        foreach (var place in (sc_global_unit[])[wrong, right])
        {
            Assert.Equal(mode == MapMode.ArmyPoint, window.buttons[0].IsEnabled());
            campaign.Stage.Tick();
            Overlay.current_camera.Entity.Position = place.Entity.Position.WithY(Overlay.GetCameraPos().Y);
            Click(campaign, Overlay.current_camera, place.Entity.Position);
        }

        window.buttons[0].Get<UiButton>()!.Click();
        Assert.Equal(EnumGWN.none, Open);
        var goal = mode == MapMode.DialogAttack ? lord.script_move!.target_position : army.target_position;
        Assert.True(Vector3.Distance(goal, right.Entity.Position) < 1);
    }

    /// <summary>The player stands before a French town, with no other army near or on the move.</summary>
    private static LiveCampaign Quiet(out sc_global_unit town)
    {
        // The caller owns the campaign returned and must dispose of it.
        var campaign = new LiveCampaign();
        town = Game.buildings.Find(place => place.global_unit is { clan: (int)EnumClanName.France, type_level: sc_info.TownLevel })!;
        // Armies led by the computer are moved far away and switched off, so they neither catch
        // clicks meant for the town nor start fights.
        foreach (var army in Game.unit.Where(piece => piece.script_bot.Alive()))
        {
            army.Entity.Position = new Vector3(1000, 0, 900);
            army.Entity.Active = false;
        }

        Player.Entity.Position = Game.GetPosition(town.Entity.Position + new Vector3(0, 0, -30));
        campaign.Run(2);
        return campaign;
    }

    private static void Click(LiveCampaign campaign, Camera camera, Vector3 point)
    {
        // A tick comes before the projection so that the camera has taken up its latest position,
        // and four after it so that press and release are both handled.
        campaign.Stage.Tick();
        var pixel = camera.WorldToScreen(point);
        campaign.Stage.Input.Click(pixel.X, Screen.Height - pixel.Y);
        campaign.Stage.Tick(4);
    }

    private static RayHit Under(Vector3 point, LayerMask layers)
    {
        // The ray runs from 500 above the point to 500 below it, and the test fails here if it
        // meets nothing.
        Assert.True(Physics.Raycast(point + Vector3.Up * 500, -Vector3.Up, out var hit, 1000, layers));
        return hit;
    }
}
