/// <summary>A clan's plans of war.</summary>
public partial class sc_clan_ai : Component;
