public partial class sc_weapon_controller : Component;
