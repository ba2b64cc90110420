using Oathfield.Art.Sounds.Synthesis;

namespace Oathfield.Art.Sounds.Music.Instruments;

public interface IInstrument
{
    /// <summary>Plays a voice from start to end into one track of the given length.</summary>
    float[] Play(IReadOnlyList<Note> notes, float seconds, Dice dice);
}
