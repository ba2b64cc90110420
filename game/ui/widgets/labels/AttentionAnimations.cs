/// <summary>Draws the eye to a widget: every few seconds it wiggles, and pulses while it does.</summary>
public abstract class AttentionAnimation : Component
{
    public EnumRBCondition condition;
    /// <summary>The first and the second angle, and the two opacities. Zeroes leave that part out.</summary>
    public Vector2 rotate_angle;
    public Vector2 alpha;
    public int rotate_count = 3;
    public float rotate_speed = 100;
    /// <summary>Seconds between wiggles.</summary>
    public float rotate_timer = 3;
    public float alpha_speed = 100;

    public float r_timer;
    public int r_count;
    public float target_alpha;

    protected abstract ref float Rotation { get; }

    protected abstract float Opacity { get; set; }

    /// <summary>The animation that this one keeps step with.</summary>
    protected virtual AttentionAnimation? Leader => null;

    protected override void OnStart() => target_alpha = alpha.X;

    protected override void OnFrame()
    {
        if (Leader.Alive())
        {
            condition = Leader.condition;
        }

        if (rotate_angle != Vector2.Zero)
        {
            Wiggle();
        }

        if (alpha != Vector2.Zero && condition != EnumRBCondition.none)
        {
            Pulse();
        }
    }

    private void Wiggle()
    {
        switch (condition)
        {
            case EnumRBCondition.normal when TurnTo(0):
                (condition, r_count) = (EnumRBCondition.none, 0);
                break;
            case EnumRBCondition.right when TurnTo(rotate_angle.Y):
                CountTurn(EnumRBCondition.left);
                break;
            case EnumRBCondition.left when TurnTo(rotate_angle.X):
                CountTurn(EnumRBCondition.right);
                break;
            case EnumRBCondition.none when r_timer < rotate_timer:
                r_timer += Time.Delta;
                if (r_timer >= rotate_timer)
                {
                    (r_timer, condition) = (0, EnumRBCondition.left);
                }

                break;
        }
    }

    private bool TurnTo(float angle) => (Rotation = Maths.MoveTowards(Rotation, angle, rotate_speed * Time.Delta)) == angle;

    private void CountTurn(EnumRBCondition next) => condition = ++r_count >= rotate_count ? EnumRBCondition.normal : next;

    private void Pulse()
    {
        bool resting = condition == EnumRBCondition.normal;
        Opacity = Maths.MoveTowards(Opacity, resting ? alpha.X : target_alpha, alpha_speed * Time.Delta);
        if (!resting && Opacity == target_alpha)
        {
            target_alpha = target_alpha == alpha.X ? alpha.Y : alpha.X;
        }
    }
}

/// <summary>Draws the eye to a button.</summary>
public class gui_button_animation2 : AttentionAnimation
{
    public gui_button2 button;

    protected override ref float Rotation => ref button.rotate;

    protected override float Opacity { get => button.alpha; set => button.alpha = value; }
}

/// <summary>Draws the eye to a label, by itself or in step with a button.</summary>
public class gui_label_animation : AttentionAnimation
{
    public gui_button_animation2? target;
    public gui_label label;

    protected override ref float Rotation => ref label.rotate;

    protected override float Opacity { get => label.alpha; set => label.alpha = value; }

    protected override AttentionAnimation? Leader => target;
}

/// <summary>Draws the eye to a newer label, by itself or in step with a button.</summary>
public class gui_new_label_animation : AttentionAnimation
{
    public gui_button_animation2? target;
    public gui_new_label label;

    protected override ref float Rotation => ref label.rotate;

    protected override float Opacity { get => label.color_normal.A; set => label.color_normal.A = value; }

    protected override AttentionAnimation? Leader => target;
}
