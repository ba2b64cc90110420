/// <summary>Sets a switch of the animator when the state that carries it is left.</summary>
public class SetBool : StateBehaviour
{
    public string bool_name = "";
    public bool bool_set;

    public override void OnStateExit(Animator animator, AnimatorState state, int layer) => animator.SetBool(bool_name, bool_set);
}
