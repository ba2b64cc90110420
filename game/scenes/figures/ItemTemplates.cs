using Oathfield.Art;
using Oathfield.Art.Clips;
using Oathfield.Art.Models;
using Oathfield.Art.Models.Animals;
using Oathfield.Engine.Rendering;

namespace Oathfield.Scenes;

/// <summary>Makes an item's model into an object with the components and named children that the rules look for.</summary>
public static class ItemTemplates
{
    private const int DetailLevels = 4;
    private const int FlagShapes = 3;

    /// <summary>What is worn by somebody who serves no side.</summary>
    public static Material PlainLivery { get; } = new("Plain livery") { Color = Color.Hex(0x55688A) };

    [Resource("*")]
    private static Template? Find(string path) => ItemModels.Describe(path) is { } design ? new Template(path, Builder(design)) : null;

    // Models are made here, once, so that all instances share them.
    private static Func<Entity> Builder(Design design)
    {
        var model = ItemModels.Of(design);
        return (design.Family, design.Kind) switch
        {
            ("melee", "fists") or ("nocked", "none") => () => new Entity(design.Kind),
            ("goods", "worker") => () => Extra.Peasant.Build(),
            ("body", _) => design.Has("cloak") ? Cloaked(design, model) : () => Body(design, model),
            ("horse", _) => () => Steed(design, model),
            ("animal", var kind) => () => new Entity(kind).Add(new LivingBeast(kind) { Model = model, Handling = Handling.Carried }).Entity,
            ("head", _) => Head(design, model),
            ("hair", _) => () => Holding(design, "hair", model, PartFit.Worn, Dye.Hair),
            ("hand", _) or ("boots", "bare" or "sandals") => () => Part(design, model, PartFit.Worn, Dye.Complexion),
            ("helmet", _) when ItemModels.IsHat(design) => () => Hat(design, model),
            ("helmet", _) when ItemModels.IsOpen(design) => () => Part(design, model, PartFit.Worn).Add(new Headgear(null)).Entity,
            ("helmet" or "boots" or "quiver", _) or ("prop", "lute") => () => Part(design, model, PartFit.Worn),
            ("shield", _) => () => Shield(design, model),
            ("melee", "banner") => Banner(design, model),
            ("melee", _) when ItemModels.Scabbard(design) is { } scabbard =>
                () => Part(design, model, PartFit.Held).Add(new Scabbard(scabbard)).Entity,
            ("bow", _) => () => Bow(design, model),
            ("crossbow", _) => Crossbow(design, model),
            ("thrown", _) => () => Holding(design, "pr", model, PartFit.Held),
            _ => () => Part(design, model, PartFit.Held),
        };
    }

    private static FigureRenderer Show(Entity entity, Model model, PartFit fit, Dye dye = Dye.Livery) =>
        entity.Add(new FigureRenderer { Model = model, Fit = fit, Dye = dye, Handling = Handling.Carried });

    private static Entity Part(Design design, Model model, PartFit fit, Dye dye = Dye.Livery) =>
        Show(new Entity(design.Kind), model, fit, dye).Entity;

    private static Entity Holding(Design design, string child, Model model, PartFit fit, Dye dye = Dye.Livery)
    {
        var root = new Entity(design.Kind);
        Show(root.AddChild(child), model, fit, dye);
        return root;
    }

    private static Entity Hat(Design design, Model model)
    {
        var hat = Part(design, model, PartFit.Worn);
        hat.Add(new Headgear(Show(hat.AddChild("hair"), ItemModels.Locks, PartFit.Worn, Dye.Hair)));
        return hat;
    }

    private static Entity Body(Design design, Model model)
    {
        var body = Figured(design, model, Human.Skeleton, size: 1, ClipShelf.Get("fists_idle"));
        body.Add(new Animator { Controller = SoldierController.Shared });
        body.Add(BakedClips.Player());
        return body;
    }

    private static Func<Entity> Cloaked(Design design, Model model)
    {
        (var hanging, var spread) = (ItemModels.Cloak(design, seated: false), ItemModels.Cloak(design, seated: true));
        return () =>
        {
            var body = Body(design, model);
            var cloth = body.AddChild("cloak");
            body.Add(new Cloak(Show(cloth, hanging, PartFit.Worn), Show(cloth, spread, PartFit.Worn)));
            Cloak.Drape(body, seated: false);
            return body;
        };
    }

    private static Entity Steed(Design design, Model model)
    {
        var horse = Figured(design, model, Horse.Skeleton, size: 1.5f, FigureTables.Horse[0]);
        horse.Add(new ClipPlayer { PlayAutomatically = true }.Add(FigureTables.Horse[0]));
        return horse;
    }

    // The model chooses its own detail; the four levels are there for the rules, which thin their work by them.
    private static Entity Figured(Design design, Model model, Skeleton skeleton, float size, Clip pose)
    {
        var root = new Entity(design.Kind);
        var figure = root.Add(
            new Figure(skeleton) { Size = size, Livery = PlainLivery, Seed = Noise.At(Stage.Get<Births>().Next(), 3) });
        figure.Pose(pose);
        figure.Body = new Renderer[DetailLevels];
        for (int level = 0; level < DetailLevels; level++)
        {
            figure.Body[level] = Show(root, model, PartFit.Body);
            figure.Body[level].SightRadius = size * 1.5f;
        }

        root.Add(new LodGroup { Centre = Vector3.UnitY, Radius = size, Levels = [.. figure.Body.Select(level => new LodLevel(level))] });
        return root;
    }

    private static Func<Entity> Head(Design design, Model model)
    {
        var brows = ItemModels.FaceHair(design);
        int beardCount = design.Has("plain") && design.Kind == "man" ? ItemModels.BeardCount : 0;
        Model[] beards = [.. Enumerable.Range(0, beardCount).Select(number => ItemModels.Beard(design, number))];
        var complexion = ItemModels.Complexions.Where(tone => design.Has(tone.Key)).Select(tone => (Colour?)tone.Value)
            .FirstOrDefault();
        Colour[] hairs = design.Has("olive-skin") || design.Has("dark-skin") || design.Has("eastern")
            ? [0x3A302A, 0x46362A, 0x3E322E]
            : [0x5E442E, 0x80603C, 0x9C8050, 0x74482C, 0x4A382A];
        return () =>
        {
            var head = new Entity(design.Kind);
            head.AddChild("root").AddChild("skin").Add(new FigureRenderer
            {
                Model = model,
                Dye = Dye.Complexion,
                Complexion = complexion,
                HairColour = design.Pick<Colour>(hairs),
            });
            Show(head, brows, PartFit.Worn, Dye.Hair);
            var holder = beards.Length > 0 ? head.AddChild("beards") : null;
            foreach (var beard in beards)
            {
                Show(holder!.AddChild("beard"), beard, PartFit.Worn, Dye.Hair).Entity.Active = false;
            }

            return head;
        };
    }

    private static Entity Shield(Design design, Model model)
    {
        const float thickness = 0.12f;
        var shield = new Entity(design.Kind);
        Show(shield.AddChild("root").AddChild("root").AddChild("default"), model, PartFit.Held);
        (var size, float drop) = ItemModels.Measure(design);
        var face = shield.AddChild("collider");
        face.Tag = "shield";
        face.SetLocalPose(ItemModels.ShieldGrip, ItemModels.OnForearm);
        face.Add(new BoxCollider { Center = new(0, -drop, 0), Size = new(size, thickness), IsTrigger = true, Enabled = false });
        return shield;
    }

    private static Func<Entity> Banner(Design design, Model model)
    {
        Model[] cloths = [.. Enumerable.Range(0, FlagShapes).Select(shape => ItemModels.Flag(design, shape))];
        return () =>
        {
            var spear = Part(design, model, PartFit.Held);
            var flags = spear.AddChild("flags");
            for (int shape = 0; shape < cloths.Length; shape++)
            {
                Show(flags.AddChild($"flag_{shape}"), cloths[shape], PartFit.Held).Entity.Active = false;
            }

            return spear;
        };
    }

    private static Entity Bow(Design design, Model model)
    {
        var bow = Strung(design, model, ItemModels.BowString);
        bow.AddChild("ap", new Vector3(0, 0, 0.05f));
        return bow;
    }

    private static Func<Entity> Crossbow(Design design, Model model)
    {
        var bolt = ItemModels.Bolt(design);
        return () =>
        {
            var crossbow = Strung(design, model, ItemModels.CrossbowString);
            crossbow.AddChild("ap", ItemModels.CrossbowString);
            crossbow.AddChild("bsp2", ItemModels.CrossbowNut);
            Show(crossbow.AddChild("pr"), bolt, PartFit.Held);
            return crossbow;
        };
    }

    private static Entity Strung(Design design, Model model, Vector3 middle)
    {
        var weapon = new Entity(design.Kind);
        weapon.AddChild("bsp", middle);
        Show(weapon, model, PartFit.Held).String = (weapon.AddChild("bs", middle), middle);
        return weapon;
    }

    /// <summary>Numbers the figures of a stage, so that their looks differ without a draw of the rules' luck.</summary>
    private sealed class Births : StageSystem
    {
        private int count;

        public int Next() => count++;
    }
}
