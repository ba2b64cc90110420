/*
 * Hands out a new array of nine empty slots per call, so callers must expect null entries.
 */
namespace Oathfield.Scenes;

public static class WeaponMounts
{
    public static Template?[] All()
    {
        NotBuilt("the places where weapons are carried");
        return new Template?[9];
    }
}
