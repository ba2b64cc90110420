public partial class sc_squad_soldiers : Component;
