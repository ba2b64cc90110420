public partial class ClassPathPoint;
public partial class ClassTarget;
public partial class sc_global_player : Component;
