/// <summary>Shows animated objects one at a time; a click brings the next.</summary>
public class sc_animation_controller : Component
{
    public Entity[] anim = [];
    public UiText text_anim;
    public int index;

    protected override void OnStart() => Log.Info($"Frames a second: {Time.TicksPerSecond}");

    protected override void OnFrame()
    {
        text_anim.Text = anim[index].Name;
        if (Input.Pressed(Key.Mouse0))
        {
            anim[index].Active = false;
            index = (index + 1) % anim.Length;
            anim[index].Active = true;
        }
    }
}
