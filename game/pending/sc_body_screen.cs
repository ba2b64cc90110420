public partial class sc_body_screen : Component;
