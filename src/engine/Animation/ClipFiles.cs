using System.Globalization;
using Engine.Figures;

namespace Engine;

/// <summary>Reads clips: a line for the clip, then one for each property and each event.</summary>
/// <example><code>
/// clip LampSwing 2 loop
///   Lamp.turn.z            0: -10  1: 10  2: -10
///   Lamp.Light.intensity   0: 1 linear  1: 0.5  2: 1
///   event 1 OnCreak softly
/// </code></example>
sealed class ClipFiles() : ResourceKind<Clip>("Clips")
{
    protected override IEnumerable<(string, Clip)> Read(TextAsset file)
    {
        var clips = new List<(string, Clip)>();
        int number = 0;
        foreach (string line in file.text.Split('\n'))
        {
            number++;
            if (line.TrimStart().StartsWith('#')) continue;
            var words = line.Split([' ', '\t', '\r', ','], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try
            {
                if (words[0] == "clip")
                {
                    var clip = new Clip { name = words[1], length = Number(words[2]), source = $"{file.path}:{number}" };
                    if (words.Length > 3) clip.wrap = (Wrap)Values.Read(words[3], typeof(Wrap));
                    clips.Add((clip.name, clip));
                }
                else if (clips.Count == 0) throw new FormatException("a file of clips begins with \"clip NAME LENGTH\"");
                else if (words[0] == "event") ReadEvent(clips[^1].Item2, words);
                else ReadCurve(clips[^1].Item2, words);
            }
            catch (Exception failure) when (failure is FormatException or IndexOutOfRangeException)
            {
                Log.Error($"{file.path}:{number}: {(failure is FormatException ? failure.Message : $"\"{line.Trim()}\" is cut short")}");
            }
        }
        foreach (var (_, clip) in clips)
        {
            clip.Finish();
            Steps.Plan(clip);
        }
        return clips;
    }

    static void ReadEvent(Clip clip, string[] words)
    {
        bool start = words[1] == "start";
        clip.events.Add(new ClipEvent(start ? 0 : Time(clip, words[1]), words[2], words.Length > 3 ? string.Join(' ', words[3..]) : null) { AtStart = start });
    }

    static void ReadCurve(Clip clip, string[] words)
    {
        if (words[0] is "pair" or "mirror")
        {
            ReadCurve(clip, words[1..]);
            ReadOther(clip, words);
            return;
        }
        bool step = words[0] == "step";
        var (target, first) = step ? ("step " + words[1], 0) : Target(Bones(words[0]));
        AddKeys(clip, clip.Curve(target), first, words[(step ? 2 : 1)..], 0, false);
    }

    /// <summary>The other side of a figure does the same, mirrored: at the same time, or, as in a walk, half a round later.</summary>
    static void ReadOther(Clip clip, string[] words)
    {
        bool later = words[0] == "pair", step = words[1] == "step";
        var (target, first) = step ? ("step " + Swap(words[2]), 0) : Target(Bones(Swap(words[1])));
        var keys = words[(step ? 3 : 2)..];
        foreach (float shift in later ? [-clip.length / 2, clip.length / 2] : new[] { 0f })
            AddKeys(clip, clip.Curve(target), first, keys, shift, true);

        static string Swap(string name)
        {
            int dot = name.IndexOf('.') is var at && at < 0 ? name.Length : at;
            return name[..(dot - 1)] + (name[dot - 1] == 'L' ? 'R' : 'L') + name[dot..];
        }
    }

    static void AddKeys(Clip clip, Curve curve, int first, string[] words, float shift, bool mirrored)
    {
        if (words.Length < 2) throw new FormatException($"\"{curve.target}\" needs keys, such as 0: 1");
        float time = 0;
        var values = new List<float>();
        var ease = Ease.Smooth;
        foreach (string word in words)
        {
            if (word.EndsWith(':'))
            {
                Finish();
                time = Time(clip, word[..^1]);
            }
            else if (word[0] == '#') values.AddRange([Values.Colour(word).R, Values.Colour(word).G, Values.Colour(word).B]);
            else if (char.IsLetter(word[0])) ease = (Ease)Values.Read(word, typeof(Ease));
            else values.Add(Number(word));
        }
        Finish();

        void Finish()
        {
            for (int i = 0; i < values.Count; i++) curve.Channel(first + i).Add(time + shift, mirrored && Flips(curve.target, first + i) ? -values[i] : values[i], ease);
            values.Clear();
            ease = Ease.Smooth;
        }
    }

    /// <summary>In a mirror, right is left, and turns about the upright and the forward axis run the other way.</summary>
    static bool Flips(string target, int number) =>
        target.EndsWith(".turn") ? number > 0 : target.StartsWith("step") ? number == 3 : number == 0;

    /// <summary>In seconds, or as a share of the clip: "25%".</summary>
    static float Time(Clip clip, string text) => text.EndsWith('%') ? Number(text[..^1]) / 100 * clip.length : Number(text);

    /// <summary>"Wheels.turn.x" is the first number of "Wheels.turn".</summary>
    static (string target, int first) Target(string written)
    {
        int dot = written.LastIndexOf('.');
        int number = dot < 0 || written.Length != dot + 2 ? -1 : "xyzwrgba".IndexOf(written[dot + 1]);
        return number < 0 ? (written, 0) : (written[..dot], number % 4);
    }

    /// <summary>People's bones need no path.</summary>
    static string Bones(string target)
    {
        int dot = target.IndexOf('.');
        return dot > 0 && Skeleton.PathOf(target[..dot]) is { } path ? path + target[dot..] : target;
    }

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"\"{text}\" is no number");
}
