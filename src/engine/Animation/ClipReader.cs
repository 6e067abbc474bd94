using System.Globalization;
using Engine.Characters;

namespace Engine;

/// <summary>Reads clips: a line for the clip, then one for each property and each event.</summary>
/// <example><code>
/// clip LampSwing 2 loop
///   Lamp.turn.z            0: -10  1: 10  2: -10
///   Lamp.Light.intensity   0: 1 linear  50%: 0.5  2: 1
///   event 1 OnCreak softly
/// </code></example>
sealed class ClipReader(TextAsset file)
{
    readonly List<Clip> clips = [];
    Clip clip;

    public List<Clip> Read()
    {
        var lines = file.Text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split([' ', '\t', '\r', ','], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            string source = $"{file.Path}:{i + 1}";
            try
            {
                ReadLine(words, source);
            }
            catch (FormatException failure)
            {
                Log.Error($"{source}: {failure.Message}");
            }
            catch (IndexOutOfRangeException)
            {
                Log.Error($"{source}: \"{lines[i].Trim()}\" is incomplete");
            }
        }
        foreach (var read in clips)
        {
            read.Finish();
            FootIk.Solve(read);
        }
        return clips;
    }

    void ReadLine(string[] words, string source)
    {
        if (words[0] == "clip")
        {
            clip = new Clip { Name = words[1], Length = ParseNumber(words[2]), Source = source };
            if (words.Length > 3) clip.Wrap = (Wrap)Values.Read(words[3], typeof(Wrap));
            clips.Add(clip);
            return;
        }
        if (clip == null) throw new FormatException("a clip file has to start with \"clip NAME LENGTH\"");
        switch (words[0])
        {
            case "event": ReadEvent(words); break;
            case "pair" or "mirror":
                ReadCurve(words[1..]);
                ReadMirroredCurve(words[1..], words[0] == "pair");
                break;
            default: ReadCurve(words); break;
        }
    }

    void ReadEvent(string[] words)
    {
        bool isAtStart = words[1] == "start";
        string text = words.Length > 3 ? string.Join(' ', words[3..]) : null;
        clip.Events.Add(new ClipEvent(isAtStart ? 0 : ParseTime(words[1]), words[2], text) { IsAtStart = isAtStart });
    }

    void ReadCurve(string[] words)
    {
        var (target, firstChannel, keys) = ParseTarget(words);
        AddKeys(target, firstChannel, keys, 0, 1);
    }

    /// <summary>Adds the same keys, mirrored, to the other side of the body: at the same time, or, as in a walk, half a cycle later.</summary>
    void ReadMirroredCurve(string[] words, bool halfCycleLater)
    {
        int targetIndex = words[0] == "step" ? 1 : 0;
        words[targetIndex] = MirrorTarget(words[targetIndex]);
        var (target, firstChannel, keys) = ParseTarget(words);
        if (!halfCycleLater) AddKeys(target, firstChannel, keys, 0, -1);
        else
            foreach (float timeOffset in (ReadOnlySpan<float>)[-clip.Length / 2, clip.Length / 2]) AddKeys(target, firstChannel, keys, timeOffset, -1);
    }

    /// <summary>Swaps L and R at the end of each name in the path, as in "WingL/TipL.turn".</summary>
    static string MirrorTarget(string target)
    {
        int dot = target.IndexOf('.');
        var names = (dot < 0 ? target : target[..dot]).Split('/').Select(n => n[^1] switch { 'L' => n[..^1] + 'R', 'R' => n[..^1] + 'L', _ => n });
        return string.Join('/', names) + (dot < 0 ? "" : target[dot..]);
    }

    void AddKeys(string target, int firstChannel, string[] words, float timeOffset, float mirrorSign)
    {
        if (words.Length < 2) throw new FormatException($"\"{target}\" needs keys, such as 0: 1");
        var curve = clip.GetCurve(target);
        float time = 0;
        var values = new List<float>();
        var ease = Ease.Smooth;
        foreach (string word in words)
        {
            if (word.EndsWith(':'))
            {
                AddKey();
                time = ParseTime(word[..^1]);
            }
            else if (word[0] == '#') values.AddRange([Values.ParseColour(word).R, Values.ParseColour(word).G, Values.ParseColour(word).B]);
            else if (char.IsLetter(word[0])) ease = (Ease)Values.Read(word, typeof(Ease));
            else values.Add(ParseNumber(word));
        }
        AddKey();

        void AddKey()
        {
            for (int i = 0; i < values.Count; i++)
                curve.GetChannel(firstChannel + i).Add(time + timeOffset, values[i] * (IsNegatedByMirroring(target, firstChannel + i) ? mirrorSign : 1), ease);
            values.Clear();
            ease = Ease.Smooth;
        }
    }

    /// <summary>Mirroring negates sideways movement, and rotation about the vertical and the forward axis.</summary>
    static bool IsNegatedByMirroring(string target, int channel) => target[(target.LastIndexOf('.') + 1)..] switch
    {
        "turn" => channel > 0,
        "at" or "move" => channel == 0,
        "step L" or "step R" => channel == 3,
        _ => false,
    };

    /// <summary>Splits a line into what it animates, its first channel, and its keys. "Wheels.turn.x" is the first channel of "Wheels.turn", and "step L" the plan of the left foot.</summary>
    static (string target, int firstChannel, string[] keys) ParseTarget(string[] words)
    {
        if (words[0] == "step") return ("step " + words[1], 0, words[2..]);
        string name = words[0];
        int dot = name.IndexOf('.');
        // Bones of people are named without their path.
        if (dot > 0 && Skeleton.GetPath(name[..dot]) is { } path) name = path + name[dot..];
        dot = name.LastIndexOf('.');
        int channel = dot > 0 && name.Length == dot + 2 ? "xyzwrgba".IndexOf(name[dot + 1]) : -1;
        return channel < 0 ? (name, 0, words[1..]) : (name[..dot], channel % 4, words[1..]);
    }

    /// <summary>Reads a time in seconds, or as a percentage of the clip's length: "25%".</summary>
    float ParseTime(string text) => text.EndsWith('%') ? ParseNumber(text[..^1]) / 100 * clip.Length : ParseNumber(text);

    static float ParseNumber(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"\"{text}\" is not a number");
}
