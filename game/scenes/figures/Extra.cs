using Oathfield.Art.Clips;

namespace Oathfield.Scenes;

/// <summary>
/// A dressed man or rider without any rules, who plays one clip over and over: for menus, portraits and the map.
/// <c>new Extra("body/surcoat helmet/great boots/mail melee/sword shield/heater") { Clan = 3, Clip = "sword_guard" }.Build()</c>
/// </summary>
/// <param name="Outfit">Model paths with blanks between them. A head, hands and shoes are added where none are named.</param>
public sealed record Extra(string Outfit)
{
    public static Extra Peasant { get; } =
        new("body/tunic/olive/linen/worn helmet/straw-hat/brown boots/wraps melee/pitchfork") { Clip = "spear_idle" };

    public string? Clip { get; init; }

    /// <summary>The horse's clip, if the outfit has a horse.</summary>
    public string Gait { get; init; } = "horse_stand";

    /// <summary>Whose colour and arms he wears.</summary>
    public int? Clan { get; init; }

    /// <summary>The share of the clip at which he begins.</summary>
    public float Phase { get; init; }

    /// <summary>Keeps the first pose.</summary>
    public bool IsStill { get; init; }

    /// <summary>An object that stands on the ground and looks along +z.</summary>
    public Entity Build()
    {
        var root = new Entity("Extra");
        var stand = root;
        if (Piece("horse") is { } mount)
        {
            stand = Act(mount, root, Gait).Bone("bone");
        }

        var man = Act(Piece("body") ?? "body/shirt", stand, Clip ?? (stand == root ? "fists_idle" : "ride_stand"));
        Cloak.Drape(man.Entity, seated: stand != root);
        string? helmet = Piece("helmet");
        Hang(man, Piece("head") ?? "head/man", "head");
        string hair = Piece("hair") ?? "hair/short";
        Headgear.ShowHair(Hang(man, helmet ?? hair, "head"), () => Resources.Load<Template>(hair));
        foreach ((string side, string letter) in (ReadOnlySpan<(string, string)>)[("left", "L"), ("right", "R")])
        {
            Hang(man, $"{Piece("hand") ?? "hand/bare"}/{side}", $"hand.{letter}");
            Hang(man, $"{Piece("boots") ?? "boots/shoes"}/{side}", $"calf.{letter}");
        }

        Arm(man);
        return root;
    }

    private static Entity? Hang(Figure man, string? path, string bone) =>
        path is null ? null : Resources.Load<Template>(path)?.Instantiate(man.Bone(bone));

    /// <summary>A body's levels all show the same model, and only a soldier's rules have a use for them.</summary>
    private static void KeepOneLevel(Figure figure)
    {
        figure.Get<LodGroup>()!.DestroyNow();
        Array.ForEach(figure.Body[1..], level => level.DestroyNow());
        figure.Body = figure.Body[..1];
    }

    private string? Piece(string family) => Array.Find(Outfit.Split(' '), path => path.StartsWith(family + "/", StringComparison.Ordinal));

    private void Arm(Figure man)
    {
        man.Bone("item.L").LocalEuler = new Vector3(0, 0, -90);
        man.Bone("item.R").LocalEuler = new Vector3(0, 0, 90);
        Hang(man, Piece("shield"), "forearm.L");
        Hang(man, Piece("bow"), "item.L");
        Hang(man, Piece("quiver"), "thorax");
        var held = Hang(man, Piece("melee") ?? Piece("crossbow") ?? Piece("thrown") ?? Piece("prop"), "item.R");
        if (held.Alive() && held.Find("flags") is var flags && flags.Alive())
        {
            held.LocalEuler = new Vector3(200, 0, 0);
            flags.Children[0].Active = true;
        }
    }

    private Figure Act(string path, Entity parent, string clipName)
    {
        // The players of a soldier and a horse go before they are created: they draw from the rules' luck, and many an extra is built
        // only for the first game that needs its picture.
        var body = Resources.Need<Template>(path).Instantiate(figure =>
        {
            figure.SetParent(parent, keepWorldPose: false);
            figure.LocalEuler = new Vector3(0, 180, 0);
            figure.GetAllInChildren<AnimationPlayer>().ForEach(player => player.DestroyNow());
            figure.GetAllInChildren<sc_animation_man>().ForEach(player => player.DestroyNow());
        });

        var figure = body.Get<Figure>()!;
        KeepOneLevel(figure);
        figure.Livery = Clan is int clan ? Liveries.OfArms(clan) : figure.Livery;
        var clip = ClipShelf.Get(clipName) with { Events = [] };
        figure.Pose(clip, Phase * clip.Length);
        if (!IsStill)
        {
            var player = body.Add(new ClipPlayer().Add(clip with { Loops = true }));
            player.Play();
            player[clipName].Time = Phase * clip.Length;
        }

        return figure;
    }
}
