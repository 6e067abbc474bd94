using System.Globalization;

namespace Engine;

/// <summary>A value that can change over time: "300", "300 to 80", "200 roaming 900 every 4" (randomly) or "0.4 swaying 0.6 every 0.2" (back and forth). Periods are in seconds.</summary>
sealed class Automation
{
    static readonly string[] movements = ["to", "roaming", "swaying"];
    static readonly Dictionary<char, int> steps = new() { ['C'] = 0, ['D'] = 2, ['E'] = 4, ['F'] = 5, ['G'] = 7, ['A'] = 9, ['B'] = 11 };

    readonly float[] stops;
    readonly string movement;
    readonly float every;
    readonly int seed;
    /// <summary>Start phase and relative speed of a swaying value. They differ between notes, because two bows that start together must not vibrate in unison.</summary>
    readonly float turn, pace = 1;

    Automation(float[] stops, string movement, float every, int seed, bool free)
    {
        (this.stops, this.movement, this.every, this.seed) = (stops, movement, every, seed);
        if (free) (turn, pace) = (SeededRandom.Roll(seed, 1), 0.92f + 0.16f * SeededRandom.Roll(seed, 2));
    }

    public static Automation Ramp(float from, float to) => new([from, to], "to", 1, 0, false);

    public static Automation Constant(float value) => new([value], null, 1, 0, false);

    /// <summary>Reads a value. "x2" is twice the <paramref name="unit"/>. A <paramref name="free"/> value sways with a phase and speed of its own, which need not fit the length of the sound.</summary>
    public static Automation Parse(string text, int seed, float unit = 1, bool free = false)
    {
        var words = text.Split((char[])null, StringSplitOptions.RemoveEmptyEntries);
        float every = 1;
        if (words.Length > 2 && words[^2] == "every")
        {
            every = Number(words[^1]);
            words = words[..^2];
        }
        string movement = words.Length > 1 ? words[1] : null;
        if (words.Length % 2 == 0 || movement != null && !movements.Contains(movement) || words.Where((_, i) => i % 2 == 1).Any(w => w != movement))
            throw new FormatException($"\"{text}\" should be a number, or like \"300 to 80\", \"200 roaming 900 every 4\" or \"0.4 swaying 0.6 every 0.2\"");
        return new Automation(words.Where((_, i) => i % 2 == 0).Select(word => word[0] == 'x' ? unit * Number(word[1..]) : Number(word)).ToArray(), movement, every, seed, free);
    }

    /// <summary>Reads a number, or a note such as "A3", "Bb2" or "F#4" as its frequency in Hz.</summary>
    public static float Number(string word)
    {
        if (float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out float number)) return number;
        if (word.Length is 2 or 3 && steps.TryGetValue(word[0], out int step) && char.IsDigit(word[^1]))
        {
            if (word.Length == 3) step += word[1] switch { '#' => 1, 'b' => -1, _ => throw new FormatException($"\"{word}\" is not a note") };
            return 440 * MathF.Pow(2, (step - 9 + 12 * (word[^1] - '0' - 4)) / 12f);
        }
        throw new FormatException($"\"{word}\" is neither a number nor a note");
    }

    /// <summary>The value at a time within a sound of this length, both in seconds. The periods of roaming and swaying are adjusted to fit the length.</summary>
    public float At(double time, double length)
    {
        if (stops.Length == 1) return stops[0];
        double rounds = Math.Max(Math.Round(length / every), 1), round = time / length * rounds;
        switch (movement)
        {
            case "swaying":
                return Mix(stops[0], stops[1], 0.5f - 0.5f * MathF.Cos((float)((round * pace + turn) % 1) * MathF.Tau));
            case "roaming":
                int here = (int)Math.Floor(round), count = (int)rounds;
                float part = (float)(round - here);
                part = part * part * (3 - 2 * part);
                float from = SeededRandom.Roll(seed, here % count), to = SeededRandom.Roll(seed, (here + 1) % count);
                return Mix(stops[0], stops[1], from + (to - from) * part);
            default:
                double place = Math.Clamp(time / length, 0, 1) * (stops.Length - 1);
                int leg = Math.Min((int)place, stops.Length - 2);
                return Mix(stops[leg], stops[leg + 1], (float)(place - leg));
        }
    }

    // Pitch and loudness are perceived as ratios, so positive values are interpolated geometrically.
    static float Mix(float a, float b, float part) => a > 0 && b > 0 ? a * MathF.Pow(b / a, part) : a + (b - a) * part;
}

/// <summary>Random numbers that depend only on seed and index, so that a sound is rendered the same every time.</summary>
static class SeededRandom
{
    /// <summary>From 0 up to, but not including, 1.</summary>
    public static float Roll(int seed, int index)
    {
        uint x = (uint)seed * 0x9E3779B9u ^ (uint)index * 0x85EBCA6Bu;
        x = (x ^ x >> 16) * 0x7FEB352Du;
        x = (x ^ x >> 15) * 0x846CA68Bu;
        return ((x ^ x >> 16) >> 8) / (float)(1 << 24);
    }
}
