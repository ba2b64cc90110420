using Oathfield.Art.Sounds.Music;

namespace Oathfield.Art.Sounds.Checking;

/// <summary>Shows a piece as its notes: time to the right, pitch upward, a colour for each voice, drums at the bottom.</summary>
public static class RollPicture
{
    private const int Wide = 1600, Row = 7, Low = 36, High = 98, DrumRows = 4;

    private static readonly (byte, byte, byte)[] Colours =
        [(250, 200, 70), (110, 190, 250), (240, 110, 100), (130, 220, 130), (200, 140, 240), (240, 160, 200), (180, 180, 180)];

    public static void Save(string path, Arrangement piece)
    {
        int strips = Math.Max(1, piece.Bars / 18);
        int high = (High - Low + DrumRows + 2) * Row;
        var canvas = new Canvas(Wide, high * strips);
        int barsInStrip = (piece.Bars + strips - 1) / strips, steps = barsInStrip * piece.Score.BarSteps;
        float pixels = (float)Wide / steps;
        for (int strip = 0; strip < strips; strip++)
        {
            int top = strip * high;
            for (int pitch = Low; pitch < High; pitch++)
            {
                if (piece.Score.Key.Holds(pitch))
                {
                    canvas.Box(0, top + (High - pitch) * Row, Wide, Row - 1,
                        pitch % 12 == piece.Score.Key.Ground % 12 ? ((byte)52, (byte)50, (byte)66) : ((byte)30, (byte)30, (byte)38));
                }
            }

            for (int bar = 0; bar <= barsInStrip; bar++)
            {
                bool phrase = (bar + strip * barsInStrip) % 4 == 0;
                canvas.Box((int)(bar * piece.Score.BarSteps * pixels), top, phrase ? 2 : 1, high - Row,
                    phrase ? ((byte)150, (byte)150, (byte)150) : ((byte)75, (byte)75, (byte)80));
                canvas.Text((int)(bar * piece.Score.BarSteps * pixels) + 4, top, $"{bar + strip * barsInStrip + 1}", (150, 150, 150));
            }
        }

        foreach (var tone in piece.Tones)
        {
            int strip = (int)(tone.Step / steps), voice = piece.Score.Voices.ToList().IndexOf(tone.Voice);
            int row = tone.Voice.IsDrum() ? High - Low + 3 - tone.Pitch : High - tone.Pitch;
            int x = (int)((tone.Step - strip * steps) * pixels),
                wide = tone.Voice.IsDrum() ? 4 : Math.Max(3, (int)(tone.Length * pixels) - 1);
            canvas.Box(x, strip * high + row * Row + 1, wide, Row - 2, Colours[voice % Colours.Length]);
        }

        canvas.Save(path);
    }
}
