using System.Xml.Linq;

namespace Engine;

/// <summary>Reads synthesised sounds from folders named "Sounds". The variants of a sound are numbered from 1.</summary>
sealed class SoundFiles() : ResourceKind<Sound>("Sounds")
{
    protected override IEnumerable<(string name, Sound thing)> Read(TextAsset file)
    {
        foreach (var entry in ContentDocument.Read(file).Children)
        {
            // These are used by the sounds of the file.
            if (entry.Name is "template" or "melody") continue;
            string name = entry.GetRequired("name");
            int variants = entry.Read("variants", 0);
            string[] names = variants == 0 ? [name] : [.. Enumerable.Range(1, variants).Select(number => name + number)];
            foreach (string one in names)
            {
                Sound sound = null;
                entry.Try(() => sound = new SoundReader(file.path).Read((XElement)entry.Xml, one));
                if (sound != null) yield return (one, sound);
            }
        }
    }
}

/// <summary>Creates a sound from an element "sound".</summary>
sealed class SoundReader(string path)
{
    static readonly string[] known =
    [
        "name", "variants", "length", "loop", "stereo", "rate", "at", "for", "rise", "hold", "fall", "fade", "volume", "pan", "below", "above", "around", "resonance",
        "room", "decay", "pitch", "wave", "voices", "apart", "colour", "every", "times", "notes", "jitter", "tune", "quieter", "wide", "of", "melody", "words", "sounds", "verse", "tid", "slide", "throat", "people", "like", "accents", "beat", "swell",
    ];

    /// <summary>Seconds between the first and the last singer of a choir who begin the same syllable.</summary>
    const float Together = 0.07f;

    readonly ContentDocument markup = new(path);
    readonly List<SungWord> words = [];
    readonly List<Theremin> theremins = [];
    int rate = Sound.Rate, seed;
    double loop;
    /// <summary>Whether the current element lies within a repetition.</summary>
    bool repeats;
    /// <summary>Seconds from the start of the sound to the current element.</summary>
    double now;
    readonly Stack<Metre> metres = [];
    int weighed;

    /// <summary>A volume factor for each beat, in a cycle. The length of a beat and the start are in seconds.</summary>
    readonly record struct Metre(float[] Weights, double Beat, double Start);

    public Sound Read(XElement element, string name)
    {
        double length = Number(element, "length", 0);
        if (length <= 0) throw new FormatException($"The sound \"{name}\" needs a length");
        rate = (int)Number(element, "rate", Sound.Rate);
        seed = name.Aggregate(17, (sum, letter) => sum * 31 + letter);
        length = Math.Ceiling(length * rate / Part.ControlPeriod) * Part.ControlPeriod / rate;
        if (Word(element, "loop") == "yes") loop = length;
        var whole = (Group)Make(element, length, 1);
        var sound = new Sound
        {
            name = name,
            rate = rate,
            channels = Word(element, "stereo") == "yes" ? 2 : 1,
            definition = new SynthDefinition(whole, rate, loop),
        };
        sound.words.AddRange(words);
        sound.theremins.AddRange(theremins);
        return sound;
    }

    /// <summary>Creates the part that an element describes, with all its children. <paramref name="room"/> is the time that it has, in seconds; <paramref name="note"/> is the pitch of the surrounding note.</summary>
    Part Make(XElement element, double room, float note)
    {
        seed++;
        if (Begin(element, note) is not { } part)
        {
            new Entry(element, markup).Report($"There is no \"{element.Name.LocalName}\" in sounds{Spelling.Suggest(element.Name.LocalName, ["group", "repeat", "copy", "tone", "noise", "voice", "theremin", "pluck", "bow"])}");
            return null;
        }
        foreach (var attribute in element.Attributes())
            if (!known.Contains(attribute.Name.LocalName)) new Entry(attribute, markup).Report($"There is no \"{attribute.Name}\" in sounds{Spelling.Suggest(attribute.Name.LocalName, known)}");
        Shape(part, element, room, note);
        double before = now;
        now += part.at;
        bool measured = Measure(element);
        Play(part, element, note);
        if (measured) metres.Pop();
        now = before;
        return part;
    }

    /// <summary>Creates the part and sets what only this kind of part has.</summary>
    Part Begin(XElement element, float note) => element.Name.LocalName switch
    {
        "sound" or "group" or "repeat" or "copy" => new Group { room = (float)Number(element, "room", 0), decay = (float)Number(element, "decay", 1.5) },
        "tone" => new Tone
        {
            pitch = Moving(element, "pitch", note, note),
            overtones = Overtones(element),
            voices = (int)Number(element, "voices", 1),
            apart = (float)Number(element, "apart", 8),
        },
        "theremin" => new Theremin { overtones = Overtones(element), slide = (float)Number(element, "slide", 0.16) },
        "voice" => Singers(element),
        "pluck" => new Pluck(Instrument(element, "guitar", Pluck.Known), seed) { pitch = Moving(element, "pitch", note, note) },
        "bow" => new Bow(Instrument(element, "fiddle", Bow.Known), seed) { pitch = Moving(element, "pitch", note, note), voices = (int)Number(element, "voices", 1), apart = (float)Number(element, "apart", 8) },
        "noise" => new Noise { seed = seed, colour = (NoiseColour)Values.Read(Word(element, "colour") ?? "white", typeof(NoiseColour)) },
        _ => null,
    };

    /// <summary>Sets what all parts have: timing, envelope, volume, panning and filters.</summary>
    void Shape(Part part, XElement element, double room, float note)
    {
        part.rate = rate;
        part.at = Number(element, "at", 0);
        part.rise = (float)Number(element, "rise", 0);
        part.hold = (float)Number(element, "hold", 0);
        part.fall = (float)Number(element, "fall", 0);
        part.fade = (float)Number(element, "fade", 0);
        part.TakeUsualEnvelope((float)room);
        part.length = Number(element, "for", part.UsualLength ?? (loop > 0 && room >= loop ? loop : room - part.at));
        part.loop = room >= loop ? loop : 0;
        part.volume = Moving(element, "volume", 1);
        part.pan = Moving(element, "pan", 0);
        part.below = Moving(element, "below", null, note);
        part.above = Moving(element, "above", null, note);
        part.around = Moving(element, "around", null, note);
        part.resonance = (float)Number(element, "resonance", part.around != null ? 4 : 0.707);
    }

    /// <summary>Adds the lyrics, the melody or the child elements.</summary>
    void Play(Part part, XElement element, float note)
    {
        if (element.Name.LocalName == "voice") Sing(element, part);
        if (part is Theremin theremin)
        {
            foreach (var (start, end, hertz) in Melody(element)) theremin.Play(start, end, hertz);
            theremins.Add(theremin);
        }
        if (part is not Group group) return;
        if (element.Name.LocalName == "copy") element = Shared(element, "template", "of") ?? element;
        if (element.Name.LocalName == "repeat") Repeat(element, group, note);
        else
            foreach (var child in element.Elements()) Enter(group, Make(child, part.length, note));
        // Repeated parts without an end of their own ring on while the next one begins.
        if (repeats && part.fall + part.fade == 0 && element.Attribute("for") == null) part.length = Math.Max(part.length, Length(group));
    }

    /// <summary>Creates one singer, or a choir. More than six people share six singers.</summary>
    Part Singers(XElement element)
    {
        const int Mouths = 6;
        const float Wide = 0.5f;
        int people = Math.Max((int)Number(element, "people", 1), 1), mouths = Math.Min(people, Mouths);
        float throat = (float)Number(element, "throat", 1);
        if (people == 1) return new Singer { seed = seed, throat = throat };
        var choir = new Group();
        for (int i = 0; i < mouths; i++)
            choir.parts.Add(new Singer
            {
                seed = ++seed,
                people = people / mouths + (i < people % mouths ? 1 : 0),
                throat = throat * (0.93f + 0.14f * (i * 0.618f % 1)),
                pan = Automation.Constant(Wide * (2f * i / (mouths - 1) - 1)),
                volume = Automation.Constant(1 / MathF.Sqrt(mouths)),
            });
        return choir;
    }

    string Instrument(XElement element, string usual, IEnumerable<string> known)
    {
        string like = Word(element, "like") ?? usual;
        if (known.Contains(like)) return like;
        new Entry(element, markup).Report($"There is no \"{like}\" for a {element.Name.LocalName}{Spelling.Suggest(like, known)}");
        return usual;
    }

    bool Measure(XElement element)
    {
        if (Word(element, "accents") is not { } accents) return false;
        metres.Push(new(Try<float[]>(element, "accents", text => Values.Numbers(text), [1]), Number(element, "beat", Number(element, "every", 1)), now));
        return true;
    }

    /// <summary>Volume factor of a note at a time, from the accents of all elements around it.</summary>
    float Weight(double at) => metres.Aggregate(1f, (weight, metre) => weight * metre.Weights[Math.Max((int)Math.Floor((at - metre.Start) / metre.Beat + 0.01), 0) % metre.Weights.Length]);

    /// <summary>Finds a template or a melody of the same file.</summary>
    XElement Shared(XElement element, string kind, string by)
    {
        var known = element.Document.Root.Elements(kind).ToArray();
        string name = Word(element, by);
        var found = Array.Find(known, k => Word(k, "name") == name);
        if (found == null) new Entry(element, markup).Report($"There is no {kind} \"{name}\"{Spelling.Suggest(name ?? "", known.Select(k => Word(k, "name")))}");
        return found;
    }

    /// <summary>Assigns a syllable to each note. In the words, "~" holds the last syllable for another note, "-" leaves a note out, "/" begins a line, and "mor- ning" is one word.</summary>
    void Sing(XElement element, Part part)
    {
        Singer[] singers = part is Group choir ? [.. choir.parts.Cast<Singer>()] : [(Singer)part];
        if (singers.Length > 1)
            foreach (var one in singers) (one.rate, one.length, one.loop) = (part.rate, part.length, 0);
        var notes = new Queue<(float start, float end, float hertz)>(Melody(element));
        string[] written = Words(Word(element, "words"));
        var sounds = new Queue<string>(Words(Word(element, "sounds")).Where(s => s != "/"));
        int line = 0, sung = written.Count(w => w != "/");
        if (sung != notes.Count || written.Count(w => w is not ("/" or "~" or "-")) != sounds.Count || sounds.Any(s => !Singer.Knows(s)))
        {
            new Entry(element, markup).Report($"{notes.Count} notes, {sung} syllables and rests, {sounds.Count} sounds do not fit together{(sounds.FirstOrDefault(s => !Singer.Knows(s)) is { } odd ? $"; there is no sound of speech \"{odd}\"" : "")}");
            return;
        }
        string verse = Word(element, "verse"), word = "";
        float begun = 0;
        bool newLine = false;
        for (int i = 0; i < written.Length; i++)
        {
            string syllable = written[i];
            if (syllable == "/")
            {
                line++;
                newLine = true;
                continue;
            }
            var (start, end, hertz) = notes.Dequeue();
            if (syllable == "-") continue;
            var on = new List<(float, float)> { (start, hertz) };
            for (; i + 1 < written.Length && written[i + 1] == "~"; i++)
            {
                var next = notes.Dequeue();
                on.Add((next.start, next.hertz));
                end = next.end;
            }
            string sound = sounds.Dequeue();
            float weight = MathF.Sqrt(Weight(now + start));
            foreach (var singer in singers)
            {
                // The singers of a choir never begin exactly together.
                float late = singers.Length == 1 ? 0 : (SeededRandom.Roll(singer.seed, i) - 0.5f) * Together;
                singer.Sing(sound, start + late, end + late, on.Select(o => (o.Item1 + late, o.Item2)), newLine, weight);
            }
            newLine = false;
            if (word == "") begun = start;
            word += syllable.TrimEnd('-');
            if (syllable.EndsWith('-')) continue;
            if (verse != null) words.Add(new SungWord(verse, word, (float)now + begun, (float)now + end, line, Word(element, "tid")));
            word = "";
        }
    }

    /// <summary>Returns the notes of one voice: start and end in seconds, and the pitch in Hz.</summary>
    List<(float start, float end, float hertz)> Melody(XElement element)
    {
        float every = (float)Number(element, "every", 1);
        string[] melody = Words(Word(element, "notes") ?? Word(Shared(element, "melody", "melody") ?? element, "notes"));
        var notes = new List<(float, float, float)>();
        for (int i = 0; i < melody.Length; i++)
            if (melody[i] is not ("-" or "~")) notes.Add((i * every, (i + 1 + Held(melody, i, melody.Length)) * every, Automation.Number(melody[i])));
        return notes;
    }

    static string[] Words(string text) => text?.Split((char[])null, StringSplitOptions.RemoveEmptyEntries) ?? [];

    static void Enter(Group group, Part part)
    {
        if (part != null) group.parts.Add(part);
    }

    /// <summary>Repeats the child elements with random variations, or plays them once for each note.</summary>
    void Repeat(XElement element, Group group, float note)
    {
        string[] notes = Word(element, "notes")?.Split((char[])null, StringSplitOptions.RemoveEmptyEntries);
        double every = Number(element, "every", 1), jitter = Number(element, "jitter", 0);
        int times = (int)Number(element, "times", notes?.Length ?? Math.Max(Math.Floor(group.length / every + 1e-6), 1));
        float swell = (float)Number(element, "swell", 0), tune = (float)Number(element, "tune", 0), quieter = (float)Number(element, "quieter", 0), wide = (float)Number(element, "wide", 0);
        bool within = repeats;
        double start = now;
        repeats = true;
        for (int i = 0; i < times; i++)
        {
            string word = notes?[i % notes.Length];
            if (word is "-" or "~") continue;
            float chance(int n) => SeededRandom.Roll(seed + n * 7919, i);
            float pitch = word == null ? note : Automation.Number(word);
            var one = new Group
            {
                rate = rate,
                at = Math.Max(i + jitter * (chance(2) - 0.5), 0) * every,
                loop = group.loop,
                pan = Automation.Constant(wide * (chance(4) * 2 - 1)),
            };
            now = start + i * every;
            int before = weighed;
            foreach (var child in element.Elements()) Enter(one, Make(child, every, pitch));
            // Notes inside have applied the accents already.
            float weight = weighed == before ? Weight(now) : 1;
            weighed++;
            weight *= 1 - quieter * chance(3);
            one.volume = Automation.Constant(weight);
            if (notes != null) Hold(one, Held(notes, i, times) * every);
            foreach (var part in one.parts) part.loop = 0;
            one.Tune(1 + tune * (chance(1) * 2 - 1));
            one.length = Length(one);
            if (swell != 0 && notes != null)
            {
                var (first, count) = Line(notes, i, times);
                float loudness(double at) => weight * PhraseDynamics.Loudness((float)((i - first + at / every) / count), swell);
                one.volume = Automation.Ramp(loudness(0), loudness(one.length));
            }
            group.parts.Add(one);
        }
        (repeats, now) = (within, start);
    }

    /// <summary>Finds the phrase around a note: its first note, and its length in notes. Rests separate phrases.</summary>
    static (int first, int count) Line(string[] notes, int note, int times)
    {
        int first = note, end = note + 1;
        while (first > 0 && notes[(first - 1) % notes.Length] != "-") first--;
        while (end < times && notes[end % notes.Length] != "-") end++;
        return (first, end - first);
    }

    /// <summary>Number of "~" after a note, each of which holds it for one more step.</summary>
    static int Held(string[] notes, int note, int times)
    {
        int held = 0;
        while (note + held + 1 < times && notes[(note + held + 1) % notes.Length] == "~") held++;
        return held;
    }

    static double Length(Group group) => group.parts.Count == 0 ? 0 : group.parts.Max(p => p.at + p.length);

    /// <summary>Lengthens a note by extending those parts that are held. Its attack is heard only once.</summary>
    static void Hold(Group note, double longer)
    {
        foreach (var part in note.parts)
        {
            if (part is Group { hold: 0 } group)
            {
                Hold(group, longer);
                group.length = Math.Max(group.length, Length(group));
            }
            if (part.hold == 0) continue;
            part.hold += (float)longer;
            part.length += longer;
        }
    }

    float[] Overtones(XElement element) => Word(element, "wave") switch
    {
        null or "sine" => [1],
        "soft" => [1, 0.3f, 0.12f, 0.05f],
        "reed" => [1, 0.1f, 0.45f, 0.05f, 0.2f, 0.02f, 0.1f],
        "string" => Enumerable.Range(1, 16).Select(n => 1f / n).ToArray(),
        "hollow" => Enumerable.Range(1, 15).Select(n => n % 2 == 0 ? 0 : 1f / n).ToArray(),
        var text => Values.Numbers(text),
    };

    string Word(XElement element, string name) => (string)element.Attribute(name);

    double Number(XElement element, string name, double otherwise) => Try(element, name, text => (double)(float)Values.Read(text, typeof(float)), otherwise);

    /// <summary>Reads a value that can change over time. "x2" is twice the <paramref name="note"/>.</summary>
    Automation Moving(XElement element, string name, float? otherwise, float note = 1) =>
        Try(element, name, text => Automation.Parse(text, seed + name.Length, note, repeats), otherwise is { } value ? Automation.Constant(value) : null);

    T Try<T>(XElement element, string name, Func<string, T> read, T otherwise)
    {
        if (element.Attribute(name) is not { } attribute) return otherwise;
        try
        {
            return read(attribute.Value);
        }
        catch (FormatException failure)
        {
            new Entry(attribute, markup).Report(failure.Message);
            return otherwise;
        }
    }
}
