using Oathfield.Art.Sounds.Checking;
using Oathfield.Art.Sounds.Music;

namespace Oathfield.Art.Sounds;

/// <summary>The catalogue as resources ("sounds/click", "music/battle"), and the commands for those who work on it.</summary>
public static class SoundResources
{
    [Resource("sounds/*")]
    private static AudioClip? Effect(string name) => Orchestra.Pieces.Contains(name) ? null : ClipOf(name, AudioKind.Effect);

    [Resource("music/*")]
    private static AudioClip? Piece(string name) => Orchestra.Pieces.Contains(name) ? ClipOf(name, AudioKind.Music) : null;

    [Command("sound-check", "measures every sound and reads every piece")]
    private static void Check()
    {
        if (SoundCheck.Run() != 0)
        {
            Log.Error("Some sounds are not as they should be.");
        }
    }

    [Command("sound-file", "NAME FILE.wav: writes a sound's first variant")]
    private static void WriteFile(string[] arguments) => WavFile.Write(arguments[1], Catalogue.All[arguments[0]].Render(0));

    [Command("sound-picture", "NAME FILE.png: shows a sound's strength and frequencies")]
    private static void WritePicture(string[] arguments)
    {
        var recipe = Catalogue.All[arguments[0]];
        SoundPicture.Save(arguments[1], [.. Enumerable.Range(0, Math.Min(4, recipe.Variants)).Select(recipe.Render)]);
    }

    [Command("sound-notes", "PIECE FILE.png: shows a piece as its notes")]
    private static void WriteNotes(string[] arguments) => RollPicture.Save(arguments[1], Arrangement.Of(Orchestra.Score(arguments[0])));

    private static AudioClip? ClipOf(string name, AudioKind kind) => !Catalogue.All.TryGetValue(name, out var recipe)
        ? null
        : new AudioClip(name, kind, recipe.Variants, variant =>
        {
            var clip = recipe.Render(variant);
            return new Samples(clip.Samples, clip.Channels);
        });
}
