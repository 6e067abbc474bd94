using System.Globalization;

namespace Engine;

/// <summary>A value that can change over time: "300", "300 to 80", "200 roaming 900 every 4" (randomly) or "0.4 swaying 0.6 every 0.2" (back and forth). Periods are in seconds.</summary>
sealed class Automation
{
    static readonly string[] movements = ["to", "roaming", "swaying"];
    static readonly Dictionary<char, int> semitones = new() { ['C'] = 0, ['D'] = 2, ['E'] = 4, ['F'] = 5, ['G'] = 7, ['A'] = 9, ['B'] = 11 };

    readonly float[] values;
    readonly string movement;
    readonly float period;
    readonly int seed;
    /// <summary>Start phase and relative speed of a swaying value. They differ between repeated notes, so that notes that start together do not sway in unison.</summary>
    readonly float phase, speed = 1;

    Automation(float[] stops, string movement, float period, int seed, bool isFree)
    {
        (this.values, this.movement, this.period, this.seed) = (stops, movement, period, seed);
        if (isFree) (phase, speed) = (SeededRandom.Roll(seed, 1), 0.92f + 0.16f * SeededRandom.Roll(seed, 2));
    }

    public static Automation CreateRamp(float from, float to) => new([from, to], "to", 1, 0, false);

    public static Automation CreateConstant(float value) => new([value], null, 1, 0, false);

    /// <summary>Reads a value. "x2" is twice the <paramref name="unit"/>. A <paramref name="isFree"/> value sways with a phase and speed of its own, which need not fit the length of the sound.</summary>
    public static Automation Parse(string text, int seed, float unit = 1, bool isFree = false)
    {
        var words = text.Split((char[])null, StringSplitOptions.RemoveEmptyEntries);
        float period = 1;
        if (words.Length > 2 && words[^2] == "every")
        {
            period = ParseNumber(words[^1]);
            words = words[..^2];
        }
        string movement = words.Length > 1 ? words[1] : null;
        if (words.Length % 2 == 0 || movement != null && !movements.Contains(movement) || words.Where((_, i) => i % 2 == 1).Any(w => w != movement))
            throw new FormatException($"\"{text}\" should be a number, or like \"300 to 80\", \"200 roaming 900 every 4\" or \"0.4 swaying 0.6 every 0.2\"");
        return new Automation(words.Where((_, i) => i % 2 == 0).Select(word => word[0] == 'x' ? unit * ParseNumber(word[1..]) : ParseNumber(word)).ToArray(), movement, period, seed, isFree);
    }

    /// <summary>Reads a number, or a note such as "A3", "Bb2" or "F#4" as its frequency in Hz.</summary>
    public static float ParseNumber(string word)
    {
        if (float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)) return number;
        if (word.Length is 2 or 3 && semitones.TryGetValue(word[0], out int semitone) && char.IsDigit(word[^1]))
        {
            if (word.Length == 3) semitone += word[1] switch { '#' => 1, 'b' => -1, _ => throw new FormatException($"\"{word}\" is not a note") };
            return 440 * MathF.Pow(2, (semitone - 9 + 12 * (word[^1] - '0' - 4)) / 12f);
        }
        throw new FormatException($"\"{word}\" is neither a number nor a note");
    }

    /// <summary>Returns the value at a time within a sound of this length, both in seconds. The periods of roaming and swaying are adjusted to fit the length, except for free values.</summary>
    public float Evaluate(double time, double length)
    {
        if (values.Length == 1) return values[0];
        double cycles = Math.Max(Math.Round(length / period), 1), cycle = time / length * cycles;
        switch (movement)
        {
            case "swaying":
                return Interpolate(values[0], values[1], 0.5f - 0.5f * MathF.Cos((float)((cycle * speed + phase) % 1) * MathF.Tau));
            case "roaming":
                int index = (int)Math.Floor(cycle), count = (int)cycles;
                float fraction = (float)(cycle - index);
                fraction = fraction * fraction * (3 - 2 * fraction);
                float from = SeededRandom.Roll(seed, index % count), to = SeededRandom.Roll(seed, (index + 1) % count);
                return Interpolate(values[0], values[1], from + (to - from) * fraction);
            default:
                double position = Math.Clamp(time / length, 0, 1) * (values.Length - 1);
                int segment = Math.Min((int)position, values.Length - 2);
                return Interpolate(values[segment], values[segment + 1], (float)(position - segment));
        }
    }

    // Pitch and loudness are perceived as ratios, so positive values are interpolated geometrically.
    static float Interpolate(float a, float b, float fraction) => a > 0 && b > 0 ? a * MathF.Pow(b / a, fraction) : a + (b - a) * fraction;
}

/// <summary>Random numbers that depend only on seed and index, so that a sound is rendered the same every time.</summary>
static class SeededRandom
{
    /// <summary>Returns a number from 0 up to, but not including, 1.</summary>
    public static float Roll(int seed, int index)
    {
        uint x = (uint)seed * 0x9E3779B9u ^ (uint)index * 0x85EBCA6Bu;
        x = (x ^ x >> 16) * 0x7FEB352Du;
        x = (x ^ x >> 15) * 0x846CA68Bu;
        return ((x ^ x >> 16) >> 8) / (float)(1 << 24);
    }
}
