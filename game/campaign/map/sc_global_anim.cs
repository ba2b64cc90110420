/// <summary>Makes an army's figure run by showing one still pose after another.</summary>
public class sc_global_anim : Component
{
    /// <summary>The way that the army covers in one pose.</summary>
    private const float PoseLength = 0.4f;

    public bool run;
    public float speed = 0.1f;
    public Model idle_mesh;
    public Model[] run_mesh = [];
    public MeshRenderer mesh_renderer;
    public int run_frame;
    public float timer;
    public bool hide;

    public void Run()
    {
        mesh_renderer.Model = run_mesh[run_frame];
        run_frame = (run_frame + 1) % run_mesh.Length;
    }

    public void Idle() => (mesh_renderer.Model, run) = (idle_mesh, false);

    /// <summary>In spite of its name: true shows the figure, and false hides it.</summary>
    public void Hide(bool shown) => (mesh_renderer.Enabled, hide) = (shown, !shown);

    protected override void OnFrame()
    {
        if (!run || hide || (timer += Time.Delta) <= PoseLength / speed)
        {
            return;
        }

        timer = 0;
        Run();
    }
}
