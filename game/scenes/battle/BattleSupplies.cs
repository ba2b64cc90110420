using Oathfield.Engine.Hosting;

namespace Oathfield.Scenes;

/// <summary>What would make a battle stutter or miss a sound the first time that it is needed, and yet is not worth waiting for.</summary>
public static class BattleSupplies
{
    private static readonly Lazy<Task> Work = new(() =>
    {
        Action[] steps = [Compiler.CompileAhead, .. Sound.IsAudible ? ShortSounds : []];
        return Task.Factory.StartNew(() => Array.ForEach(steps, step => step()), TaskCreationOptions.LongRunning);
    });

    /// <summary>A blow or a cry whose sound is not there at once goes unheard; what plays on and on can join in later.</summary>
    private static IEnumerable<Action> ShortSounds =>
        from recipe in Art.Sounds.Catalogue.All.Values
        where recipe.Variants > 1
        select (Action)(() => Resources.Need<AudioClip>($"sounds/{recipe.Name}").Prepare());

    /// <summary>Has it made once, on a thread of its own, if somebody plays.</summary>
    public static void Order()
    {
        if (Stage.IsLive)
        {
            _ = Work.Value;
        }
    }
}
