namespace Oathfield.Tests;

/// <summary>Graphs that are drawn and exported, and graphs whose nodes enter themselves.</summary>
public sealed class PathGraphTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly sc_path paths = new Entity(sc_path.ObjectName).Add<sc_path>();
    private readonly PathCreator creator = new Entity("Creator").Add<PathCreator>();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ChainsAreDrawnClosedAndContinued()
    {
        creator.Entity.AddChild("no node");
        Draw(0, 10, 20);
        Assert.Equal("1 | 0 2 | 1", Exported());

        creator.find_near_point = true;
        Draw(1, 50);
        Assert.Equal("1 2 | 0 2 | 1 0 | ", Exported());

        (creator.create_new, creator.find_near_point) = (true, true);
        Draw(11);
        Draw(5000);
        Assert.Equal("1 2 | 0 2 | 1 0 | ", Exported());

        creator.AddPoint(creator.Entity.Child(1), creator.Entity.Child(2));
        Assert.Equal("2 1 | 2 0 | 1 0 | ", Exported());
    }

    [Fact]
    public void RemovedNodesLeaveNoLinksBehind()
    {
        Draw(0, 10, 20);
        creator.ClearEnd();
        Assert.Single(creator.Entity.Child(1).Get<pc_point>()!.point);
        Draw(30);
        Assert.Equal("1 | 0 | ", Exported());

        creator.Clear();
        Draw(0);
        Assert.Equal(("point_0", ""), (creator.Entity.Child(0).Name, Exported()));
    }

    [Fact]
    public void NodesJoinAStoredGraphWithOneWayLinksAndTargetsMarkThoseInside()
    {
        paths.path.Add(new ClassPathPoint { _position = new(50, 0, 0) });
        paths.target.Add(new ClassTarget());
        stage.Build(() =>
        {
            var (first, second) = (new Entity { Position = new(4, 0, 0) }, new Entity { Position = new(5, 0, 0) });
            first.Add(new sc_path_point { near_point = [second], man = 3, stop = true });
            second.Add<sc_path_point>();
            new Entity().Add(new sc_target { size_point = new(2, 2), point_position = new(3, 0, 0) });
        });
        stage.Tick(3);

        Assert.Equal(" | 2 | ", Links());
        Assert.Equal([(0, 0, 0), (1, 3, 1), (2, 0, 0)], paths.path.Select(node => (node.index, node.man, node.target)));
    }

    [Fact]
    public void ADrawnGraphComesBackFromAFileAndGoesOn()
    {
        Draw(0, 10, 20);
        string file = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.json");
        Assert.True(Commands.Run(["edit-select", "Creator", "edit-save", file]));
        creator.Entity.DestroyNow();
        Assert.True(Commands.Run(["edit-load", file, "path-export"]));
        File.Delete(file);
        Assert.Equal("1 | 0 2 | 1", Links());
    }

    private void Draw(params float[] places)
    {
        foreach (float x in places)
        {
            creator.PointAt(new Vector3(x, 0, 0));
            creator.Create();
        }
    }

    private string Exported()
    {
        creator.RecPathes();
        return Links();
    }

    private string Links() => string.Join(" | ", paths.path.Select(node => string.Join(' ', node.near_point)));
}
