using System.Globalization;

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
        foreach (var (_, clip) in clips) clip.Finish();
        return clips;
    }

    static void ReadEvent(Clip clip, string[] words)
    {
        bool start = words[1] == "start";
        clip.events.Add(new ClipEvent(start ? 0 : Number(words[1]), words[2], words.Length > 3 ? string.Join(' ', words[3..]) : null) { AtStart = start });
    }

    static void ReadCurve(Clip clip, string[] words)
    {
        var (target, first) = Target(words[0]);
        var curve = clip.Curve(target);
        if (words.Length < 3) throw new FormatException($"\"{words[0]}\" needs keys, such as 0: 1");
        float time = 0;
        var values = new List<float>();
        var ease = Ease.Smooth;
        foreach (string word in words[1..])
        {
            if (word.EndsWith(':'))
            {
                Finish();
                time = Number(word[..^1]);
            }
            else if (word[0] == '#') values.AddRange([Values.Colour(word).R, Values.Colour(word).G, Values.Colour(word).B]);
            else if (char.IsLetter(word[0])) ease = (Ease)Values.Read(word, typeof(Ease));
            else values.Add(Number(word));
        }
        Finish();

        void Finish()
        {
            for (int i = 0; i < values.Count; i++) curve.Channel(first + i).Add(time, values[i], ease);
            values.Clear();
            ease = Ease.Smooth;
        }
    }

    /// <summary>"Wheels.turn.x" is the first number of "Wheels.turn".</summary>
    static (string target, int first) Target(string written)
    {
        int dot = written.LastIndexOf('.');
        int number = dot < 0 || written.Length != dot + 2 ? -1 : "xyzwrgba".IndexOf(written[dot + 1]);
        return number < 0 ? (written, 0) : (written[..dot], number % 4);
    }

    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw new FormatException($"\"{text}\" is no number");
}
