public partial class sc_siege : sc_unit
{
    public class ClassPlace
    {
        public Entity point;
        public sc_man? man;
        public sc_man? busy_man;
        public int anim;
        public int man_id;
    }

    public ClassPlace[] place = [];
    public int controll_place;
    public float throttle;
    public float steer;

    public void UpdatePlaces() => NotBuilt("sc_siege.UpdatePlaces");

    public void SetViewID(NetView? _view, int _place) => NotBuilt("sc_siege.SetViewID");

    public void SetOwner() => NotBuilt("sc_siege.SetOwner");
}
