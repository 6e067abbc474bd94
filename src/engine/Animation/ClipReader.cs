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
        var lines = file.text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split([' ', '\t', '\r', ','], StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            string where = $"{file.path}:{i + 1}";
            try
            {
                ReadLine(words, where);
            }
            catch (FormatException failure)
            {
                Log.Error($"{where}: {failure.Message}");
            }
            catch (IndexOutOfRangeException)
            {
                Log.Error($"{where}: \"{lines[i].Trim()}\" is incomplete");
            }
        }
        foreach (var read in clips)
        {
            read.Finish();
            FootIk.Solve(read);
        }
        return clips;
    }

    void ReadLine(string[] words, string where)
    {
        if (words[0] == "clip")
        {
            clip = new Clip { name = words[1], length = Number(words[2]), source = where };
            if (words.Length > 3) clip.wrap = (Wrap)Values.Read(words[3], typeof(Wrap));
            clips.Add(clip);
            return;
        }
        if (clip == null) throw new FormatException("a clip file has to start with \"clip NAME LENGTH\"");
        switch (words[0])
        {
            case "event": ReadEvent(words); break;
            case "pair" or "mirror":
                ReadCurve(words[1..]);
                ReadOtherSide(words[1..], words[0] == "pair");
                break;
            default: ReadCurve(words); break;
        }
    }

    void ReadEvent(string[] words)
    {
        bool start = words[1] == "start";
        string text = words.Length > 3 ? string.Join(' ', words[3..]) : null;
        clip.events.Add(new ClipEvent(start ? 0 : Time(words[1]), words[2], text) { AtStart = start });
    }

    void ReadCurve(string[] words)
    {
        var (target, first, keys) = Target(words);
        AddKeys(target, first, keys, 0, 1);
    }

    /// <summary>Adds the same keys, mirrored, to the other side of the body: at the same time, or, as in a walk, half a cycle later.</summary>
    void ReadOtherSide(string[] words, bool later)
    {
        int named = words[0] == "step" ? 1 : 0;
        words[named] = OtherSide(words[named]);
        var (target, first, keys) = Target(words);
        if (!later) AddKeys(target, first, keys, 0, -1);
        else
            foreach (float shift in (ReadOnlySpan<float>)[-clip.length / 2, clip.length / 2]) AddKeys(target, first, keys, shift, -1);
    }

    /// <summary>Swaps L and R at the end of each name in the path, as in "WingL/TipL.turn".</summary>
    static string OtherSide(string target)
    {
        int dot = target.IndexOf('.');
        var names = (dot < 0 ? target : target[..dot]).Split('/').Select(n => n[^1] switch { 'L' => n[..^1] + 'R', 'R' => n[..^1] + 'L', _ => n });
        return string.Join('/', names) + (dot < 0 ? "" : target[dot..]);
    }

    void AddKeys(string target, int first, string[] words, float shift, float side)
    {
        if (words.Length < 2) throw new FormatException($"\"{target}\" needs keys, such as 0: 1");
        var curve = clip.Curve(target);
        float time = 0;
        var values = new List<float>();
        var ease = Ease.Smooth;
        foreach (string word in words)
        {
            if (word.EndsWith(':'))
            {
                AddKey();
                time = Time(word[..^1]);
            }
            else if (word[0] == '#') values.AddRange([Values.Colour(word).R, Values.Colour(word).G, Values.Colour(word).B]);
            else if (char.IsLetter(word[0])) ease = (Ease)Values.Read(word, typeof(Ease));
            else values.Add(Number(word));
        }
        AddKey();

        void AddKey()
        {
            for (int i = 0; i < values.Count; i++)
                curve.Channel(first + i).Add(time + shift, values[i] * (ChangesSides(target, first + i) ? side : 1), ease);
            values.Clear();
            ease = Ease.Smooth;
        }
    }

    /// <summary>Mirroring negates sideways movement, and rotation about the vertical and the forward axis.</summary>
    static bool ChangesSides(string target, int number) => target[(target.LastIndexOf('.') + 1)..] switch
    {
        "turn" => number > 0,
        "at" or "move" => number == 0,
        "step L" or "step R" => number == 3,
        _ => false,
    };

    /// <summary>"Wheels.turn.x" is the first channel of "Wheels.turn"; "step L" plans a foot. The remaining words are keys.</summary>
    static (string target, int first, string[] keys) Target(string[] words)
    {
        if (words[0] == "step") return ("step " + words[1], 0, words[2..]);
        string written = words[0];
        int dot = written.IndexOf('.');
        // Bones of people are named without their path.
        if (dot > 0 && Skeleton.PathOf(written[..dot]) is { } path) written = path + written[dot..];
        dot = written.LastIndexOf('.');
        int number = dot > 0 && written.Length == dot + 2 ? "xyzwrgba".IndexOf(written[dot + 1]) : -1;
        return number < 0 ? (written, 0, words[1..]) : (written[..dot], number % 4, words[1..]);
    }

    /// <summary>In seconds, or as a percentage of the clip's length: "25%".</summary>
    float Time(string text) => text.EndsWith('%') ? Number(text[..^1]) / 100 * clip.length : Number(text);

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"\"{text}\" is not a number");
}
