/// <summary>Tells which scabbard fits the sword that it is on.</summary>
public sealed class Scabbard(Model model) : Component
{
    private Model Model => model;

    /// <summary>Puts a stowed weapon's scabbard, if it has one, on the point where it hangs: there it stays when he draws.</summary>
    public static void Sheathe(Entity? weapon)
    {
        if (weapon.Alive() && weapon.Get<Scabbard>() is var scabbard && scabbard.Alive())
        {
            weapon.Parent!.Add(new FigureRenderer { Model = scabbard.Model, Fit = PartFit.Held, Handling = Handling.Carried });
        }
    }
}
