/// <summary>
/// Headgear that leaves the wearer's hair in sight:
/// all of it, as a crown does, or only locks at the temples and the nape.
/// </summary>
/// <param name="locks">What shows under a hat; null where all of the hair does.</param>
public sealed class Headgear(Renderer? locks) : Component
{
    private Entity? hair;

    /// <summary>Does nothing to a helmet that hides the hair.</summary>
    /// <param name="style">The wearer's hair; only asked for if all of it shows.</param>
    /// <param name="colour">Null for the colour that goes with the head.</param>
    public static void ShowHair(Entity? worn, Func<Template?> style, Color? colour = null)
    {
        if (worn.Alive() && worn.Get<Headgear>() is var headgear && headgear.Alive())
        {
            headgear.Show(style, colour);
        }
    }

    private void Show(Func<Template?> style, Color? colour)
    {
        if (!locks.Alive())
        {
            if (hair.Alive())
            {
                hair.DestroyNow();
            }

            hair = style()?.Instantiate(Entity);
        }

        if (colour is not { } dye)
        {
            return;
        }

        foreach (var part in locks.Alive() ? [locks] : hair.Alive() ? hair.GetAllInChildren<Renderer>() : [])
        {
            part.OwnMaterial.Color = dye;
        }
    }
}
