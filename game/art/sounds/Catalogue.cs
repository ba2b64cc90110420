using Oathfield.Art.Sounds.Effects;
using Oathfield.Art.Sounds.Synthesis;
using Oathfield.Art.Sounds.Voices;
using static Oathfield.Art.Sounds.Recipe;

namespace Oathfield.Art.Sounds;

/// <summary>
/// Every sound of the game. The column of loudness values (decibels below full scale) is the mix:
/// played at volume 1, the sounds stand in the right relation to each other.
/// </summary>
public static class Catalogue
{
    private static readonly Recipe[] Weapons =
    [
        Spot("sword-swing", 5, -31, Blades.Swing),
        Spot("heavy-swing", 4, -29, Blades.HeavySwing),
        Spot("spear-thrust", 4, -34, Blades.Thrust),
        Spot("sword-draw", 3, -29, Blades.Draw),
        Spot("sword-sheathe", 3, -32, Blades.Sheathe),
        Spot("steel-on-steel", 6, -22, Blades.Clash),
        Spot("steel-on-plate", 5, -22, Blows.OnPlate),
        Spot("steel-on-mail", 5, -24, Blows.OnMail),
        Spot("steel-on-leather", 4, -25, Blows.OnLeather),
        Spot("steel-on-flesh", 5, -25, Blows.OnFlesh),
        Spot("steel-on-shield", 5, -22, Blows.OnShield),
        Spot("steel-on-iron-shield", 4, -22, Blows.OnIronShield),
        Spot("steel-on-wood", 4, -24, Blows.OnWood),
        Spot("steel-on-stone", 4, -24, Blows.OnStone),
        Spot("steel-on-earth", 4, -28, Blows.OnEarth),
        Spot("mace-on-plate", 4, -21, Blows.MaceOnPlate),
        Spot("wood-on-wood", 4, -24, Blows.WoodOnWood),
        Spot("shield-breaks", 3, -20, Blows.ShieldBreaks),
        Spot("bow-draw", 3, -36, Archery.Draw),
        Spot("bow-shot", 5, -26, Archery.Shot),
        Spot("crossbow-shot", 4, -24, Archery.CrossbowShot),
        SpotLoop("arrow-flight", -33, Archery.Flight),
        Spot("arrow-pass", 4, -29, Archery.PassBy),
        Spot("arrow-in-wood", 4, -26, Archery.IntoWood),
        Spot("arrow-in-earth", 4, -30, Archery.IntoEarth),
        Spot("arrow-in-flesh", 4, -27, Archery.IntoFlesh),
        Spot("arrow-on-iron", 4, -25, Archery.OnIron),
        Spot("arrow-on-stone", 4, -27, Archery.OnStone),
    ];

    private static readonly Recipe[] Sieges =
    [
        Spot("engine-winding", 3, -27, Siege.Winding),
        Spot("catapult-shot", 4, -19, Siege.CatapultShot),
        Spot("bolt-thrower-shot", 4, -21, Siege.BoltThrowerShot),
        Spot("stone-on-ground", 4, -18, Siege.StoneOnGround),
        Spot("stone-on-wall", 4, -17, Siege.StoneOnWall),
        Spot("gate-blow", 5, -19, Siege.GateBlow),
        Spot("gate-breaks", 2, -17, Siege.GateBreaks),
        Spot("wood-breaks", 4, -21, Siege.WoodBreaks),
        SpotLoop("engine-rolling", -28, Siege.Rolling),
        SpotLoop("stone-flight", -27, Siege.StoneFlight),
        Spot("hammer", 4, -26, Siege.Hammer),
        Spot("pouring", 2, -24, Siege.Pouring),
        SpotLoop("fuse", -31, Fire.Fuse),
        Spot("ignite", 3, -24, Fire.Ignite),
        Spot("explosion", 3, -16, Siege.Explosion),
    ];

    private static readonly Recipe[] Movement =
    [
        Spot("step-grass", 6, -38, Steps.OnGrass),
        Spot("step-earth", 6, -37, Steps.OnEarth),
        Spot("step-snow", 6, -36, Steps.OnSnow),
        Spot("step-sand", 6, -38, Steps.OnSand),
        Spot("step-gravel", 6, -35, Steps.OnGravel),
        Spot("step-stone", 6, -35, Steps.OnStone),
        Spot("step-wood", 6, -34, Steps.OnWood),
        Spot("step-metal", 6, -33, Steps.OnMetal),
        Spot("step-water", 6, -33, Steps.InWater),
        Spot("cloth", 5, -42, Gear.Cloth),
        Spot("mail", 5, -39, Gear.Mail),
        Spot("plates", 5, -37, Gear.Plates),
        Spot("body-fall", 4, -27, Gear.Fall),
        Spot("hoof-earth", 6, -31, Hooves.OnEarth),
        Spot("hoof-stone", 6, -29, Hooves.OnStone),
        Spot("stride-walk", 4, -34, dice => Hooves.Stride(dice, Gait.Walk)),
        Spot("stride-canter", 4, -29, dice => Hooves.Stride(dice, Gait.Canter)),
        Spot("stride-gallop", 4, -27, dice => Hooves.Stride(dice, Gait.Gallop)),
        SpotLoop("horse-walk", -34, dice => Hooves.Going(dice, Gait.Walk, Hooves.OnEarth)),
        SpotLoop("horse-trot", -31, dice => Hooves.Going(dice, Gait.Trot, Hooves.OnEarth)),
        SpotLoop("horse-canter", -29, dice => Hooves.Going(dice, Gait.Canter, Hooves.OnEarth)),
        SpotLoop("horse-gallop", -27, dice => Hooves.Going(dice, Gait.Gallop, Hooves.OnEarth)),
        SpotLoop("horse-walk-stone", -32, dice => Hooves.Going(dice, Gait.Walk, Hooves.OnStone)),
        SpotLoop("horse-trot-stone", -29, dice => Hooves.Going(dice, Gait.Trot, Hooves.OnStone)),
        Spot("horse-snort", 4, -30, HorseCalls.Snort),
        Spot("horse-whinny", 4, -23, HorseCalls.Whinny),
        Spot("horse-pain", 3, -22, HorseCalls.Pain),
        Spot("horse-death", 3, -22, HorseCalls.Death),
        Spot("cow", 3, -28, Animals.Cow),
        Spot("hen", 4, -32, Animals.Hen),
        Spot("cock", 2, -29, Animals.Cock),
        Spot("dog", 4, -27, Animals.Dog),
    ];

    private static readonly (string Name, Throat Throat)[] People =
        [("deep", Throat.Deep), ("plain", Throat.Plain), ("hoarse", Throat.Hoarse), ("young", Throat.Young), ("woman", Throat.Woman)];

    private static readonly (string Name, int Variants, float Loudness, Func<Throat, Dice, float[]> Say)[] Utterances =
    [
        ("effort", 5, -26, Cries.Effort),
        ("pain", 5, -24, Cries.Pain),
        ("death", 4, -23, Cries.Death),
        ("scream", 2, -22, Cries.Scream),
        ("breath", 2, -40, Cries.Breath),
        ("laugh", 3, -27, Cries.Laugh),
        ("attack", 3, -21, Calls.Attack),
        ("hold", 3, -22, Calls.Hold),
        ("follow", 3, -22, Calls.Follow),
        ("battle-cry", 4, -21, Calls.BattleCry),
        ("cheer", 4, -22, Calls.Cheer),
    ];

    private static readonly Recipe[] World =
    [
        Wide("crowd-cheers", 3, -21, Crowd.Cheers),
        Wide("crowd-charges", 3, -20, Crowd.Charges),
        Scene("town", -35, Places.Town),
        Scene("village", -36, Places.Village),
        Scene("battle-afar", -31, Places.Battle),
        Scene("tavern", -32, dice => Crowd.Murmur(dice, Room.Tavern, 18, 6, 6)),
        SpotLoop("fire", -32, dice => Fire.Burning(dice, 0.3f)),
        SpotLoop("fire-large", -26, dice => Fire.Burning(dice, 1)),
        Scene("rain", -32, dice => Weather.Rain(dice, 0.5f)),
        Scene("rain-heavy", -27, dice => Weather.Rain(dice, 1.6f)),
        Scene("wind", -34, dice => Weather.Wind(dice, 0.7f)),
        Scene("storm", -28, dice => Weather.Wind(dice, 1.25f)),
        Wide("thunder-near", 3, -17, dice => Weather.Thunder(dice, 350)),
        Wide("thunder-far", 4, -24, dice => Weather.Thunder(dice, 2600)),
        Scene("sea", -31, Water.Sea),
        Scene("brook", -34, Water.Brook),
        SpotLoop("ship-under-way", -28, Water.UnderWay),
        Spot("ship-arrives", 2, -18, Water.Arrival),
        Spot("splash", 4, -24, dice => Water.Splash(dice)),
        Scene("birds", -37, dice => Birds.Day(dice, 30)),
        Scene("night", -39, Birds.Night),
    ];

    private static readonly Recipe[] Commands =
    [
        Spot("horn-attack", 3, -20, Signals.Attack),
        Spot("horn-retreat", 3, -21, Signals.Retreat),
        Spot("horn-gather", 3, -21, Signals.Gather),
        Spot("war-drum", 4, -22, Signals.Drum),
        SpotLoop("drums-march", -24, Signals.March),
    ];

    private static readonly Recipe[] Interface =
    [
        Spot("click", 3, -33, Desk.Click),
        Spot("touch", 3, -42, Desk.Touch),
        Spot("page", 4, -34, Desk.Page),
        Spot("scroll", 3, -35, Desk.Scroll),
        Spot("quill", 3, -38, Desk.Quill),
        Spot("seal", 3, -30, Desk.Seal),
        Spot("latch", 3, -31, Desk.Latch),
        Spot("coin", 4, -31, dice => Desk.Coins(dice, 1)),
        Spot("coins", 4, -28, dice => Desk.Coins(dice, 9)),
        Spot("refuse", 2, -31, Desk.Refuse),
        Spot("notice", 1, -29, Desk.Notice),
        Spot("gain", 1, -27, Desk.Gain),
    ];

    private static IEnumerable<Recipe> Pieces() =>
        from piece in Music.Orchestra.Pieces
        select new Recipe(piece, 1, dice => Music.Orchestra.Play(piece, dice));

    public static readonly IReadOnlyDictionary<string, Recipe> All =
        ((IEnumerable<Recipe>)[.. Weapons, .. Sieges, .. Movement, .. VoicesOfPeople(), .. World, .. Commands, .. Interface, .. Pieces()])
        .ToDictionary(recipe => recipe.Name);

    private static IEnumerable<Recipe> VoicesOfPeople() =>
        from person in People
        from utterance in Utterances
        select Spot($"{person.Name}-{utterance.Name}", utterance.Variants, utterance.Loudness, dice => utterance.Say(person.Throat, dice));
}
