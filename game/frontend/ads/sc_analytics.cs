namespace M_Analytics;

/// <summary>Where usage statistics would start. The game gathers none.</summary>
public class sc_analytics : Component
{
    // For a scene's author; no rule reads this.
    public bool initialized;

    public static sc_analytics instance { get => Singleton<sc_analytics>.Value!; set => Singleton<sc_analytics>.Value = value; }

    public void StartDataCollection() => Log.Info("Analytics Start Data Collection");

    protected override void OnCreate() => instance = this;
}
