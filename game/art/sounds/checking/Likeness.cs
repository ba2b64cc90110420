namespace Oathfield.Art.Sounds.Checking;

/// <summary>
/// What is known of the real thing: in which range the frequency lies that halves its power, how many seconds it takes
/// to fall by 20 dB, and whether it gets brighter (above 1) or darker (below 1) from its first third to its last.
/// </summary>
public sealed record Likeness(float LowCentre, float HighCentre, float ShortFall = 0, float LongFall = 60, float LowTurn = 0,
    float HighTurn = 99)
{
    public static readonly IReadOnlyDictionary<string, Likeness> Known = new Dictionary<string, Likeness>
    {
        ["sword-swing"] = new(600, 2500, 0.05f, 0.2f),
        ["heavy-swing"] = new(300, 1200, 0.08f, 0.3f),
        ["sword-draw"] = new(2000, 8000),
        ["steel-on-steel"] = new(1500, 6500, 0.08f, 0.6f),
        ["steel-on-plate"] = new(350, 2500, 0.04f, 0.3f),
        ["steel-on-mail"] = new(300, 5000, 0.03f, 0.2f),
        ["steel-on-flesh"] = new(100, 700, 0.03f, 0.15f),
        ["steel-on-shield"] = new(130, 800, 0.03f, 0.15f),
        ["steel-on-wood"] = new(130, 800, 0.02f, 0.15f),
        ["wood-on-wood"] = new(250, 1500, 0.01f, 0.1f),
        ["bow-shot"] = new(80, 900, 0.05f, 0.3f),
        ["crossbow-shot"] = new(150, 1500, 0.02f, 0.2f),
        ["arrow-pass"] = new(2000, 6000, 0.05f, 0.4f, 0.5f, 0.97f),
        ["arrow-in-wood"] = new(150, 1000, 0.02f, 0.2f),
        ["catapult-shot"] = new(60, 400, 0.1f, 0.8f),
        ["stone-on-ground"] = new(40, 200, 0.1f, 1.2f),
        ["gate-blow"] = new(50, 300, 0.1f, 0.6f),
        ["wood-breaks"] = new(300, 2500, 0.1f, 0.6f),
        ["explosion"] = new(40, 200, 0.2f, 1.2f),
        ["step-grass"] = new(250, 3000),
        ["step-earth"] = new(80, 500),
        ["step-snow"] = new(600, 3000),
        ["step-sand"] = new(800, 4000),
        ["step-gravel"] = new(1200, 5000),
        ["step-stone"] = new(200, 2000),
        ["step-wood"] = new(80, 500),
        ["hoof-earth"] = new(60, 300, 0.02f, 0.2f),
        ["hoof-stone"] = new(400, 2000, 0.01f, 0.1f),
        ["horse-snort"] = new(400, 2500),
        ["horse-whinny"] = new(700, 3500, LowTurn: 0.2f, HighTurn: 0.98f),
        ["plain-attack"] = new(500, 2500),
        ["plain-death"] = new(400, 2000, LowTurn: 0.1f, HighTurn: 0.98f),
        ["woman-scream"] = new(900, 3500),
        ["crowd-cheers"] = new(500, 2500),
        ["town"] = new(150, 900),
        ["fire"] = new(100, 1500),
        ["rain"] = new(1000, 8000),
        ["wind"] = new(100, 700),
        ["thunder-near"] = new(40, 350, 1, 9),
        ["thunder-far"] = new(30, 150, 1, 9),
        ["sea"] = new(150, 1500),
        ["brook"] = new(400, 2500),
        ["birds"] = new(1800, 6000),
        ["night"] = new(300, 5500),
        ["coin"] = new(3000, 12000, 0.03f, 0.5f),
        ["page"] = new(1500, 7000),
        ["click"] = new(500, 3000, 0.005f, 0.05f),
    };
}
