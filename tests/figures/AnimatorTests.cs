using Oathfield.Art;
using Oathfield.Scenes;

namespace Oathfield.Tests;

public sealed class AnimatorTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly Animator animator;
    private readonly Listener listener;

    public AnimatorTests()
    {
        var body = new Entity();
        body.Add(new Figure(Human.Skeleton));
        listener = body.Add<Listener>();
        animator = body.Add(new Animator { Controller = SoldierController.Shared });
    }

    public void Dispose() => stage.Dispose();

    // A state that never sends its end would leave the soldier unable to act for good.
    [Theory]
    [InlineData("kick", 21, "KickFalse")]
    [InlineData("hit", 2, "HitFalse")]
    [InlineData("select_weapon", 2, "SelectWeaponFalse")]
    [InlineData("doing_local", 4, "DoingLocalFalse")]
    public void EveryActionEndsEvenWhenItIsAskedForAgainAtOnce(string parameter, int last, string end)
    {
        animator.SetBool("can_attack", true);
        animator.SetBool("flinch", parameter == "hit");
        for (int value = 1; value <= last; value++)
        {
            for (int round = 0; round < 2; round++)
            {
                listener.Heard.Clear();
                animator.SetInteger(parameter, 0);
                animator.SetInteger(parameter, value);
                for (int tick = 0; tick < 240 && !listener.Heard.Contains(end); tick++)
                {
                    stage.Tick(1);
                }

                Assert.Single(listener.Heard, end);
                Assert.Equal(parameter == "kick" ? 2 : 1, listener.Heard.Count);
            }
        }
    }

    [Theory]
    [InlineData("bow_shot", false, true)]
    [InlineData("sword_right", true, true)]
    [InlineData("sword_right", false, false)]
    public void ShotsAndAPlayersBlowsWaitUntilTheyAreLetGo(string blow, bool windsUp, bool waits)
    {
        animator.SetBool("wind_up", windsUp);
        animator.SetInteger("kick", Array.FindIndex(Fencing.Blows, known => known.Name == blow) + 1);
        stage.Tick(200);
        Assert.Equal(waits, listener.Heard.Count == 0);
        animator.SetBool("can_attack", true);
        stage.Tick(12);
        Assert.NotEmpty(listener.Heard);
    }

    [Fact]
    public void TheHeadTurnsToWhatIsLookedAt()
    {
        var target = new Vector3(-20, 6, -20);
        animator.SetBool("fight", true);
        animator.IkPass += () =>
        {
            animator.SetLookAtWeight(1, 1, 1);
            animator.SetLookAtPosition(target);
        };
        var wanted = target;
        target = new Vector3(float.NaN);
        stage.Tick();
        target = wanted;
        stage.Tick(30);
        var head = animator.Get<Figure>()!.Bone("head");
        Assert.InRange(Maths.Angle(head.Forward, target - head.Position), 0, 3);
    }

    [Fact]
    public void AClipPlayerMovesPlainObjectsAndRewindsAtTheEnd()
    {
        var engine = new Entity();
        var arm = engine.AddChild("arm");
        var crew = engine.Add<Listener>();
        var player = engine.Add(new ClipPlayer().Add(new Clip("fire", 1)
        {
            Tracks = [new ClipTrack("arm") { Position = ClipTrack.Keys((0, Vector3.Zero), (1, Vector3.UnitY)) }],
            Events = [new(1, "Shoot")],
        }));
        player["fire"].Speed = 2;
        player.CrossFade("fire");
        stage.Tick(15);
        Assert.InRange(player["fire"].Time, 0.45f, 0.55f);
        stage.Tick(20);
        Assert.Equal((0, false, Vector3.UnitY), (player["fire"].Time, player.IsPlaying, arm.LocalPosition));
        Assert.Equal(["Shoot"], crew.Heard);
    }

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        public void StartKick() => Heard.Add(nameof(StartKick));

        public void Shoot() => Heard.Add(nameof(Shoot));

        public void KickFalse() => Heard.Add(nameof(KickFalse));

        public void HitFalse() => Heard.Add(nameof(HitFalse));

        public void SelectWeaponFalse() => Heard.Add(nameof(SelectWeaponFalse));

        public void DoingLocalFalse() => Heard.Add(nameof(DoingLocalFalse));
    }
}
