using Oathfield.Art;
using Oathfield.Art.Clips;
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class BakedPlayerTests : IDisposable
{
    private const int Body = 0, Arms = 1;

    private readonly Stage stage = new();
    private readonly Figure figure;
    private readonly sc_animation_man player;

    public BakedPlayerTests()
    {
        var body = new Entity { Euler = new Vector3(0, 70, 0) };
        figure = body.Add(new Figure(Human.Skeleton));
        player = body.Add(BakedClips.Player());
        player.Enabled = true;
        player.rotate_object = body.AddChild("aim");
        player.PlayAnimation(BakedClips.Get("sword_guard"), Body);
        stage.Tick(40);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ABlowFiresEachEventOnceAndInOrderAndThenLeavesItsLayer()
    {
        var blow = BakedClips.Get("sword_right");
        List<(int Number, float Time)> fired = [];
        for (int tick = 1; !fired.Exists(entry => entry.Number == 3); tick++)
        {
            player.PlayAnimation(blow, Arms);
            stage.Tick(1);
            int number = player.layer[Arms].anim_event[..].IndexOf(ClassAnimLayer.Fired);
            if (number > 0)
            {
                player.layer[Arms].anim_event[number] = ClassAnimLayer.Handled;
                fired.Add((number, tick / 60f));
            }
        }

        Assert.Equal([4, 1, 2, 3], fired.Select(entry => entry.Number));
        Assert.InRange(ClipShelf.Get("sword_right").TimeOf("Strike"), fired[1].Time, fired[2].Time);
        player.StopAnimation(Arms, _loop: true);
        Assert.Same(blow, player.layer[Arms].animation);
        stage.Tick(20);
        Assert.Null(player.layer[Arms].animation);
        Assert.Equal(Body, player.current_layer);
    }

    [Fact]
    public void AnEndThatADistantSoldierMissedWaitsForHimButNotForEver()
    {
        var blow = BakedClips.Get("sword_right");
        player.lod = 3;
        player.PlayAnimation(blow, Arms);
        while (player.layer[Arms].animation is not null)
        {
            stage.Tick(1);
        }

        stage.Tick(15);
        player.PlayAnimation(blow, Arms);
        Assert.Null(player.layer[Arms].animation);
        Assert.Equal(ClassAnimLayer.Fired, player.layer[Arms].anim_event[sc_animation_man.EndEvent]);

        stage.Tick(15);
        player.PlayAnimation(blow, Arms);
        Assert.Same(blow, player.layer[Arms].animation);
    }

    [Fact]
    public void FarAwayBonesMoveEveryNinthTickAndNothingFades()
    {
        player.lod = 2;
        player.PlayAnimation(BakedClips.Get("sword_run_0"), Body);
        Assert.Equal(0, player.layer[Body].fade_time);
        int changes = 0;
        for (int tick = 0; tick < 36; tick++)
        {
            var before = figure.LocalRotations[Human.ThighL];
            stage.Tick(1);
            changes += before == figure.LocalRotations[Human.ThighL] ? 0 : 1;
        }

        Assert.Equal(4, changes);
    }

    [Fact]
    public void TheChestFollowsTheAimFromAClipsFirstFrameOn()
    {
        var shot = BakedClips.Get("bow_shot");
        var aim = player.rotate_object!.LocalRotation = Quaternion.FromEuler(-20, 90, 0);
        player.SetDoing(1);
        player.PlayAnimationStartFrame(shot, Arms);
        var wanted = figure.Entity.Rotation * aim * shot.frame[0][Human.Thorax].Rotation;
        Assert.InRange(Maths.Angle(wanted, figure.Bone("thorax").Rotation), 0, 0.5f);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(true, 3)]
    [InlineData(false, 0)]
    public void ADeadManEndsInTheLastPoseOfHisFall(bool running, int lod)
    {
        var fall = BakedClips.Get("death_forward");
        (player.Enabled, player.lod) = (running, lod);
        player.PlayAnimationAndEnd(fall);
        stage.Tick(running ? 130 : 0);
        Assert.False(player.Enabled);
        Assert.InRange(Vector3.Distance(fall.frame[fall.frame.Count - 1][Human.Head].Position, figure.ModelPosition(Human.Head)), 0, 0.01f);
    }

    [Fact]
    public void TheRecorderTakesDownAClipPlayerWithoutItsStartingOffset()
    {
        var source = ClipShelf.Get("sword_thrust");
        player.Enabled = false;
        var recorded = new sc_animation_clip();
        var recorder = figure.Entity.Add(new sc_animation_rec
        {
            animation = figure.Entity.Add(new ClipPlayer().Add(source)),
            animation_man = player,
            rec_animation = recorded,
            reset_y = true,
        });
        stage.Tick(2);
        recorder.Rec();
        stage.Tick(90);
        Assert.InRange(recorded.time, source.Length - 0.05f, source.Length + 0.02f);
        Assert.Equal(0, recorded.frame[0][Human.Abdomen].LocalPosition.Y);
        Assert.InRange(Maths.Angle(source.Poses![28][Human.ForearmR].LocalRotation, recorded.frame[27][Human.ForearmR].LocalRotation), 0,
            1);
    }
}
