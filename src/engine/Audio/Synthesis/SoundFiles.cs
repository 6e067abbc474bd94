/*
 * Turns XML descriptions of sounds into trees of parts, wrapped in a Sound. SoundFiles picks the
 * entries of a file and gives each variant a fresh SoundReader, which collects state while it
 * reads and serves one sound. ReadPart recurses through the elements: it creates a part, sets its
 * timing, then reads its content, which leads back to ReadPart. The fields for start, accents and
 * repetition describe the current place in the tree and are restored on leaving an element, while
 * the seed keeps counting up. Unreadable attributes are mostly reported and replaced by a
 * fallback.
 */
using System.Xml.Linq;

namespace Engine;

/// <summary>Reads synthesised sounds from folders named "Sounds". The variants of a sound are numbered from 1.</summary>
sealed class SoundFiles() : ResourceKind<Sound>("Sounds")
{
    protected override IEnumerable<(string name, Sound resource)> Read(TextAsset file)
    {
        foreach (var entry in ContentDocument.Read(file).Children)
        {
            // These are used by the sounds of the file.
            if (entry.Name is "template" or "melody") continue;
            string name = entry.GetRequired("name");
            int variants = entry.Read("variants", 0);
            // Without "variants" the name stands alone; "step" with 3 variants gives step1, step2
            // and step3, and with 1 it gives step1, not step.
            string[] names = variants == 0 ? [name] : [.. Enumerable.Range(1, variants).Select(number => name + number)];
            foreach (string variant in names)
            {
                // Stays null if the reading does not finish, and then this variant is left out
                // while the others go on.
                Sound sound = null;
                entry.TryRun(() => sound = new SoundReader(file.Path).Read((XElement)entry.Xml, variant));
                if (sound != null) yield return (variant, sound);
            }
        }
    }
}

/// <summary>Creates a sound from an element "sound".</summary>
sealed class SoundReader(string path)
{
    /// <summary>
    /// Used for reports and spelling suggestions only. A newly supported attribute has to be added
    /// here too, or its use is reported as unknown although its value takes effect.
    /// </summary>
    static readonly string[] knownAttributes =
    [
        "name", "variants", "length", "loop", "stereo", "rate", "at", "for", "rise", "hold", "fall", "fade", "volume", "pan", "below", "above", "around", "resonance",
        "room", "decay", "pitch", "wave", "voices", "apart", "colour", "every", "times", "notes", "jitter", "tune", "quieter", "wide", "of", "melody", "words", "sounds", "verse", "tid", "slide", "throat", "people", "like", "accents", "beat", "swell",
    ];

    /// <summary>Largest time between the singers of a choir that begin the same syllable, in seconds.</summary>
    const float MaxChoirDelay = 0.07f;

    readonly ContentDocument document = new(path);
    readonly List<SungWord> words = [];
    readonly List<Theremin> theremins = [];
    /// <summary>
    /// The seed grows with each element and each singer of a choir, so that they get different
    /// random numbers.
    /// </summary>
    int rate = Sound.Rate, seed;
    /// <summary>
    /// Length of the loop in seconds, or 0 if the sound does not loop.
    /// </summary>
    double loop;
    /// <summary>Whether the current element lies within a repetition.</summary>
    bool isRepeated;
    /// <summary>Seconds from the start of the sound to the current element.</summary>
    double elementStart;
    /// <summary>
    /// The accents of the elements around the current one. GetWeight multiplies them all, so each
    /// push needs its pop.
    /// </summary>
    readonly Stack<Metre> metres = [];
    /// <summary>
    /// Counts the repetitions that have been given a weight. Repeat compares it before and after
    /// reading children, to see whether a repetition inside has already applied the accents.
    /// </summary>
    int weightedNotes;

    /// <summary>A volume factor for each beat, in a cycle. The length of a beat and the start are in seconds.</summary>
    readonly record struct Metre(float[] Weights, double Beat, double Start);

    public Sound Read(XElement element, string name)
    {
        double length = ReadNumber(element, "length", 0);
        if (length <= 0) throw new FormatException($"The sound \"{name}\" needs a length");
        rate = (int)ReadNumber(element, "rate", Sound.Rate);
        // Computed from the letters, so a name gives the same random variations in every run,
        // which string.GetHashCode does not promise. The name "a" gives 17 * 31 + 97 = 624.
        seed = name.Aggregate(17, (sum, letter) => sum * 31 + letter);
        // Rounds up to whole control periods, since parts fill their buffers one period at a time:
        // 100.2 periods become 101. The loop below takes this rounded length.
        length = Math.Ceiling(length * rate / Part.ControlPeriod) * Part.ControlPeriod / rate;
        if (GetAttribute(element, "loop") == "yes") loop = length;
        // Rate, seed and loop must be set by now, because all parts read them. The cast needs an
        // element that becomes a group, such as "sound". No note surrounds it, so the pitch passed
        // on is 1.
        var root = (PartGroup)ReadPart(element, length, 1);
        var sound = new Sound
        {
            name = name,
            rate = rate,
            Channels = GetAttribute(element, "stereo") == "yes" ? 2 : 1,
            definition = new SynthDefinition(root, rate, loop),
        };
        // The lists are complete only after ReadPart has gone through the whole tree.
        sound.words.AddRange(words);
        sound.theremins.AddRange(theremins);
        return sound;
    }

    /// <summary>Creates the part that an element describes, with all its children. <paramref name="duration"/> is the time that it has, in seconds; <paramref name="note"/> is the pitch of the surrounding note.</summary>
    Part ReadPart(XElement element, double duration, float note)
    {
        // Comes before CreatePart, which hands the seed to some parts. Adding or removing an
        // element therefore shifts the random numbers of all elements read after it.
        seed++;
        if (CreatePart(element, note) is not { } part)
        {
            new Entry(element, document).Report($"There is no \"{element.Name.LocalName}\" in sounds{Spelling.Suggest(element.Name.LocalName, ["group", "repeat", "copy", "tone", "noise", "voice", "theremin", "pluck", "bow"])}");
            return null;
        }
        foreach (var attribute in element.Attributes())
            if (!knownAttributes.Contains(attribute.Name.LocalName)) new Entry(attribute, document).Report($"There is no \"{attribute.Name}\" in sounds{Spelling.Suggest(attribute.Name.LocalName, knownAttributes)}");
        // Must precede ReadContent, because children take their available time from the length of
        // this part.
        ReadTimingAndFilters(part, element, duration, note);
        // Starts are relative to the parent, so they add up on the way down: a part at 0.5 in a
        // group at 2 begins at 2.5 seconds. PushMetre needs the new sum, as accents count from the
        // start of their own element.
        double parentStart = elementStart;
        elementStart += part.Start;
        bool hasMetre = PushMetre(element);
        ReadContent(part, element, note);
        if (hasMetre) metres.Pop();
        elementStart = parentStart;
        return part;
    }

    /// <summary>Creates the part and sets what only this kind of part has.</summary>
    Part CreatePart(XElement element, float note) => element.Name.LocalName switch
    {
        "sound" or "group" or "repeat" or "copy" => new PartGroup { ReverbLevel = (float)ReadNumber(element, "room", 0), ReverbDecay = (float)ReadNumber(element, "decay", 1.5) },
        "tone" => new Tone
        {
            Pitch = ReadAutomation(element, "pitch", note, note),
            Overtones = ReadOvertones(element),
            VoiceCount = (int)ReadNumber(element, "voices", 1),
            DetuneCents = (float)ReadNumber(element, "apart", 8),
        },
        "theremin" => new Theremin { Overtones = ReadOvertones(element), Slide = (float)ReadNumber(element, "slide", 0.16) },
        "voice" => CreateSingers(element),
        "pluck" => new Pluck(ReadInstrument(element, "guitar", Pluck.InstrumentNames), seed) { Pitch = ReadAutomation(element, "pitch", note, note) },
        "bow" => new Bow(ReadInstrument(element, "fiddle", Bow.InstrumentNames), seed) { Pitch = ReadAutomation(element, "pitch", note, note), VoiceCount = (int)ReadNumber(element, "voices", 1), DetuneCents = (float)ReadNumber(element, "apart", 8) },
        "noise" => new Noise { Seed = seed, Colour = (NoiseColour)Values.Read(GetAttribute(element, "colour") ?? "white", typeof(NoiseColour)) },
        _ => null,
    };

    /// <summary>Sets what all parts have: timing, envelope, volume, panning and filters.</summary>
    void ReadTimingAndFilters(Part part, XElement element, double duration, float note)
    {
        part.Rate = rate;
        part.Start = ReadNumber(element, "at", 0);
        part.Attack = (float)ReadNumber(element, "rise", 0);
        part.Hold = (float)ReadNumber(element, "hold", 0);
        part.Decay = (float)ReadNumber(element, "fall", 0);
        part.FadeOut = (float)ReadNumber(element, "fade", 0);
        // Runs after hold and fall are known and before the length is chosen, which can depend on
        // them. A sliding Pluck without either gets a hold of the whole duration and a fall of 0.5
        // seconds.
        part.SetDefaultEnvelope((float)duration);
        // The order is: "for", the natural length of the part, the whole loop, the time left. In a
        // group as long as an 8-second loop, a child at 2 gets 8 seconds; without a loop it gets
        // 6.
        part.Length = ReadNumber(element, "for", part.DefaultLength ?? (loop > 0 && duration >= loop ? loop : duration - part.Start));
        // Only a part whose available time covers the whole loop repeats with it.
        part.Loop = duration >= loop ? loop : 0;
        part.Volume = ReadAutomation(element, "volume", 1);
        part.Pan = ReadAutomation(element, "pan", 0);
        // Null stands for no filter. Passing the note lets a cutoff such as "x2" follow the pitch.
        part.LowPassCutoff = ReadAutomation(element, "below", null, note);
        part.HighPassCutoff = ReadAutomation(element, "above", null, note);
        part.BandPassCentre = ReadAutomation(element, "around", null, note);
        // Read after the band-pass centre, whose presence decides the default.
        part.Resonance = (float)ReadNumber(element, "resonance", part.BandPassCentre != null ? 4 : 0.707);
    }

    /// <summary>Adds the lyrics, the melody or the child elements.</summary>
    void ReadContent(Part part, XElement element, float note)
    {
        // Has to come before children are added below: a choir is a group too, and Sing casts all
        // its parts to Singer.
        if (element.Name.LocalName == "voice") Sing(element, part);
        if (part is Theremin theremin)
        {
            foreach (var (start, end, hertz) in ReadMelody(element)) theremin.Play(start, end, hertz);
            theremins.Add(theremin);
        }
        if (part is not PartGroup group) return;
        // Only the content comes from the template; timing, volume and filters were already read
        // from the copy itself. If the template is missing, the copy's own children are used.
        if (element.Name.LocalName == "copy") element = FindShared(element, "template", "of") ?? element;
        if (element.Name.LocalName == "repeat") Repeat(element, group, note);
        else
            foreach (var child in element.Elements()) AddPart(group, ReadPart(child, part.Length, note));
        // Repeated parts without an end of their own ring on while the next repetition begins.
        if (isRepeated && part.Decay + part.FadeOut == 0 && element.Attribute("for") == null) part.Length = Math.Max(part.Length, GetLength(group));
    }

    /// <summary>Creates one singer, or a choir. More than six people share six singers.</summary>
    Part CreateSingers(XElement element)
    {
        const int MaxSingers = 6;
        const float ChoirWidth = 0.5f;
        // Eight people make six singers: 8 / 6 = 1 voice each, and the remainder of 2 gives the
        // first two a second voice.
        int personCount = Math.Max((int)ReadNumber(element, "people", 1), 1), singerCount = Math.Min(personCount, MaxSingers);
        float throat = (float)ReadNumber(element, "throat", 1);
        // Leaving here also keeps the divisor singerCount - 1 below from being zero.
        if (personCount == 1) return new Singer { Seed = seed, Throat = throat };
        var choir = new PartGroup();
        // Six singers stand at -0.5, -0.3 and so on up to 0.5. The volume falls with the square
        // root of their number, so that the power of the sum stays about equal.
        for (int i = 0; i < singerCount; i++)
            choir.Parts.Add(new Singer
            {
                Seed = ++seed,
                PersonCount = personCount / singerCount + (i < personCount % singerCount ? 1 : 0),
                Throat = throat * (0.93f + 0.14f * (i * 0.618f % 1)),
                Pan = Automation.CreateConstant(ChoirWidth * (2f * i / (singerCount - 1) - 1)),
                Volume = Automation.CreateConstant(1 / MathF.Sqrt(singerCount)),
            });
        return choir;
    }

    /// <summary>
    /// Returns a name from the known ones, as the constructor of Pluck looks it up in a dictionary
    /// and would throw on others. The fallback must therefore be a known name itself.
    /// </summary>
    string ReadInstrument(XElement element, string fallback, IEnumerable<string> knownInstruments)
    {
        string instrument = GetAttribute(element, "like") ?? fallback;
        if (knownInstruments.Contains(instrument)) return instrument;
        new Entry(element, document).Report($"There is no \"{instrument}\" for a {element.Name.LocalName}{Spelling.Suggest(instrument, knownInstruments)}");
        return fallback;
    }

    bool PushMetre(XElement element)
    {
        if (GetAttribute(element, "accents") is not { } accents) return false;
        // A beat lasts as long as "beat" says, or else one step of "every". With accents "1 0.7"
        // and a beat of 0.5, a note 1.5 seconds after the start falls on beat 3, and 3 % 2 = 1
        // selects 0.7.
        metres.Push(new(Try<float[]>(element, "accents", text => Values.ParseNumbers(text), [1]), ReadNumber(element, "beat", ReadNumber(element, "every", 1)), elementStart));
        return true;
    }

    /// <summary>Returns the volume factor of a note at a time, from the accents of all elements around it.</summary>
    float GetWeight(double time) => metres.Aggregate(1f, (weight, metre) => weight * metre.Weights[Math.Max((int)Math.Floor((time - metre.Start) / metre.Beat + 0.01), 0) % metre.Weights.Length]);

    /// <summary>Finds a template or a melody of the same file.</summary>
    XElement FindShared(XElement element, string kind, string attribute)
    {
        // Only direct children of the root are searched, and the first with a matching name wins.
        // Callers get null if there is none and carry on with their own element.
        var known = element.Document.Root.Elements(kind).ToArray();
        string name = GetAttribute(element, attribute);
        var found = Array.Find(known, k => GetAttribute(k, "name") == name);
        if (found == null) new Entry(element, document).Report($"There is no {kind} \"{name}\"{Spelling.Suggest(name ?? "", known.Select(k => GetAttribute(k, "name")))}");
        return found;
    }

    /// <summary>Assigns a syllable to each note. In the words, "~" holds the last syllable for another note, "-" leaves a note out, "/" begins a line, and "mor- ning" is one word.</summary>
    void Sing(XElement element, Part part)
    {
        Singer[] singers = part is PartGroup choir ? [.. choir.Parts.Cast<Singer>()] : [(Singer)part];
        // The singers of a choir do not pass through ReadTimingAndFilters, so they take these
        // values from the group, which alone keeps the loop.
        if (singers.Length > 1)
            foreach (var singer in singers) (singer.Rate, singer.Length, singer.Loop) = (part.Rate, part.Length, 0);
        var notes = new Queue<(float start, float end, float hertz)>(ReadMelody(element));
        string[] syllables = SplitWords(GetAttribute(element, "words"));
        var sounds = new Queue<string>(SplitWords(GetAttribute(element, "sounds")).Where(s => s != "/"));
        int line = 0, syllableCount = syllables.Count(w => w != "/");
        // Each entry except "/" uses up one note, and each true syllable one sound. The words "a-
        // long ~ / -" need four notes and two sounds. On a mismatch nothing is sung, but the rest
        // of the sound is still read.
        if (syllableCount != notes.Count || syllables.Count(w => w is not ("/" or "~" or "-")) != sounds.Count || sounds.Any(s => !Singer.CanSing(s)))
        {
            new Entry(element, document).Report($"{notes.Count} notes, {syllableCount} syllables and rests, {sounds.Count} sounds do not fit together{(sounds.FirstOrDefault(s => !Singer.CanSing(s)) is { } unknown ? $"; there is no sound of speech \"{unknown}\"" : "")}");
            return;
        }
        string verse = GetAttribute(element, "verse"), word = "";
        float wordStart = 0;
        bool startsLine = false;
        for (int i = 0; i < syllables.Length; i++)
        {
            string syllable = syllables[i];
            if (syllable == "/")
            {
                line++;
                startsLine = true;
                continue;
            }
            var (start, end, hertz) = notes.Dequeue();
            // The note has already been taken from the queue, so later syllables keep their own
            // notes.
            if (syllable == "-") continue;
            var pitches = new List<(float, float)> { (start, hertz) };
            // Joins the held notes to this syllable and moves the index past them; the syllable
            // ends with the last one.
            for (; i + 1 < syllables.Length && syllables[i + 1] == "~"; i++)
            {
                var next = notes.Dequeue();
                pitches.Add((next.start, next.hertz));
                end = next.end;
            }
            string sound = sounds.Dequeue();
            // The square root halves an accent in decibels: 0.25 becomes 0.5. In Singer the weight
            // also changes the brightness of the voice.
            float weight = MathF.Sqrt(GetWeight(elementStart + start));
            foreach (var singer in singers)
            {
                // The singers of a choir never begin exactly together.
                float delay = singers.Length == 1 ? 0 : (SeededRandom.Roll(singer.Seed, i) - 0.5f) * MaxChoirDelay;
                // All times of the syllable move by the same delay, so its length and its changes
                // of pitch are kept.
                singer.Sing(sound, start + delay, end + delay, pitches.Select(o => (o.Item1 + delay, o.Item2)), startsLine, weight);
            }
            startsLine = false;
            if (word == "") wordStart = start;
            word += syllable.TrimEnd('-');
            if (syllable.EndsWith('-')) continue;
            // Only words in a verse are recorded. Their times count from the start of the sound
            // and leave out the delays of the choir.
            if (verse != null) words.Add(new SungWord(verse, word, (float)elementStart + wordStart, (float)elementStart + end, line, GetAttribute(element, "tid")));
            word = "";
        }
    }

    /// <summary>Returns the notes of one voice: start and end in seconds, and the pitch in Hz.</summary>
    List<(float start, float end, float hertz)> ReadMelody(XElement element)
    {
        float interval = (float)ReadNumber(element, "every", 1);
        // Own notes take precedence over a shared melody. If neither exists, the list is empty.
        string[] melody = SplitWords(GetAttribute(element, "notes") ?? GetAttribute(FindShared(element, "melody", "melody") ?? element, "notes"));
        var notes = new List<(float, float, float)>();
        // With a step of 0.5 seconds, "220 ~ - 330" gives 220 Hz from 0 to 1 and 330 Hz from 1.5
        // to 2.
        for (int i = 0; i < melody.Length; i++)
            if (melody[i] is not ("-" or "~")) notes.Add((i * interval, (i + 1 + CountHeldSteps(melody, i, melody.Length)) * interval, Automation.ParseNumber(melody[i])));
        return notes;
    }

    /// <summary>
    /// A null separator splits at white space, and a missing attribute gives an empty array.
    /// </summary>
    static string[] SplitWords(string text) => text?.Split((char[])null, StringSplitOptions.RemoveEmptyEntries) ?? [];

    static void AddPart(PartGroup group, Part part)
    {
        // ReadPart returns null for unknown elements, which are dropped here.
        if (part != null) group.Parts.Add(part);
    }

    /// <summary>Repeats the child elements with random variations, or plays them once for each note.</summary>
    void Repeat(XElement element, PartGroup group, float note)
    {
        // Stays null without the attribute, which below means repeating at the surrounding pitch.
        string[] notes = GetAttribute(element, "notes")?.Split((char[])null, StringSplitOptions.RemoveEmptyEntries);
        double interval = ReadNumber(element, "every", 1), jitter = ReadNumber(element, "jitter", 0);
        // The small addend makes a quotient of 2.9999999 count as 3. If "times" exceeds the number
        // of notes, they start over.
        int repetitionCount = (int)ReadNumber(element, "times", notes?.Length ?? Math.Max(Math.Floor(group.Length / interval + 1e-6), 1));
        float swell = (float)ReadNumber(element, "swell", 0), pitchVariation = (float)ReadNumber(element, "tune", 0), volumeVariation = (float)ReadNumber(element, "quieter", 0), panVariation = (float)ReadNumber(element, "wide", 0);
        bool wasRepeated = isRepeated;
        double start = elementStart;
        isRepeated = true;
        for (int i = 0; i < repetitionCount; i++)
        {
            string word = notes?[i % notes.Length];
            // A rest is silent, and a "~" was already added to the note before it by ExtendHold.
            if (word is "-" or "~") continue;
            // Reads the seed field at the time of the call. Reading children raises it, so moving
            // a roll to the other side of that loop changes its result.
            float Roll(int n) => SeededRandom.Roll(seed + n * 7919, i);
            float pitch = word == null ? note : Automation.ParseNumber(word);
            var repetition = new PartGroup
            {
                Rate = rate,
                Start = Math.Max(i + jitter * (Roll(2) - 0.5), 0) * interval,
                Loop = group.Loop,
                Pan = Automation.CreateConstant(panVariation * (Roll(4) * 2 - 1)),
            };
            // Leaves out the jitter, so that accents are chosen by the regular beat.
            elementStart = start + i * interval;
            int notesBefore = weightedNotes;
            // The children are read again for each repetition and so get new seeds and their own
            // variations.
            foreach (var child in element.Elements()) AddPart(repetition, ReadPart(child, interval, pitch));
            // Notes inside have applied the accents already.
            float weight = weightedNotes == notesBefore ? GetWeight(elementStart) : 1;
            weightedNotes++;
            weight *= 1 - volumeVariation * Roll(3);
            repetition.Volume = Automation.CreateConstant(weight);
            // Must run before the length is measured below, as it lengthens the parts.
            if (notes != null) ExtendHold(repetition, CountHeldSteps(notes, i, repetitionCount) * interval);
            foreach (var part in repetition.Parts) part.Loop = 0;
            repetition.Transpose(1 + pitchVariation * (Roll(1) * 2 - 1));
            repetition.Length = GetLength(repetition);
            if (swell != 0 && notes != null)
            {
                var (first, count) = FindPhrase(notes, i, repetitionCount);
                // The position is in steps from the start of the phrase: the second note of a
                // four-step phrase starts at 1 / 4 = 0.25.
                float GetLoudness(double time) => weight * PhraseDynamics.GetLoudness((float)((i - first + time / interval) / count), swell);
                repetition.Volume = Automation.CreateRamp(GetLoudness(0), GetLoudness(repetition.Length));
            }
            group.Parts.Add(repetition);
        }
        (isRepeated, elementStart) = (wasRepeated, start);
    }

    /// <summary>Finds the phrase around a note: its first step, and its length in steps, of which a held note takes several. Rests separate phrases.</summary>
    static (int first, int count) FindPhrase(string[] notes, int noteIndex, int noteCount)
    {
        // In "220 - 330 ~ 440" the phrase around the last note starts at step 2 and has 3 steps.
        // The length is at least 1, so Repeat can divide by it.
        int first = noteIndex, end = noteIndex + 1;
        while (first > 0 && notes[(first - 1) % notes.Length] != "-") first--;
        while (end < noteCount && notes[end % notes.Length] != "-") end++;
        return (first, end - first);
    }

    /// <summary>Returns the number of "~" after a note, each of which holds it for one more step.</summary>
    static int CountHeldSteps(string[] notes, int noteIndex, int noteCount)
    {
        // The limit is the number of steps played, not of notes written, so a hold can continue
        // into the next round of the pattern.
        int heldSteps = 0;
        while (noteIndex + heldSteps + 1 < noteCount && notes[(noteIndex + heldSteps + 1) % notes.Length] == "~") heldSteps++;
        return heldSteps;
    }

    /// <summary>
    /// The latest end among the children, from the start of the group. Max would throw on an empty
    /// list.
    /// </summary>
    static double GetLength(PartGroup group) => group.Parts.Count == 0 ? 0 : group.Parts.Max(p => p.Start + p.Length);

    /// <summary>Lengthens a note by extending those parts that are held. Its attack is heard only once.</summary>
    static void ExtendHold(PartGroup note, double seconds)
    {
        foreach (var part in note.Parts)
        {
            // A group without a hold of its own passes the extension on to its children; one with
            // a hold is extended as a whole.
            if (part is PartGroup { Hold: 0 } group)
            {
                ExtendHold(group, seconds);
                group.Length = Math.Max(group.Length, GetLength(group));
            }
            if (part.Hold == 0) continue;
            // Both grow equally, which leaves the time for the fall unchanged. Parts without a
            // hold, such as a plain pluck, just ring out.
            part.Hold += (float)seconds;
            part.Length += seconds;
        }
    }

    /// <summary>
    /// Strengths from the fundamental upwards; "hollow" keeps the odd ones: 1, 0, 0.33, 0, 0.2.
    /// </summary>
    float[] ReadOvertones(XElement element) => GetAttribute(element, "wave") switch
    {
        null or "sine" => [1],
        "soft" => [1, 0.3f, 0.12f, 0.05f],
        "reed" => [1, 0.1f, 0.45f, 0.05f, 0.2f, 0.02f, 0.1f],
        "string" => Enumerable.Range(1, 16).Select(n => 1f / n).ToArray(),
        "hollow" => Enumerable.Range(1, 15).Select(n => n % 2 == 0 ? 0 : 1f / n).ToArray(),
        var text => Values.ParseNumbers(text),
    };

    /// <summary>
    /// The conversion gives null for a missing attribute, on which the fallbacks of the callers
    /// rely.
    /// </summary>
    string GetAttribute(XElement element, string name) => (string)element.Attribute(name);

    double ReadNumber(XElement element, string name, double fallback) => Try(element, name, text => (double)(float)Values.Read(text, typeof(float)), fallback);

    /// <summary>Reads a value that can change over time. "x2" is twice the <paramref name="note"/>.</summary>
    Automation ReadAutomation(XElement element, string name, float? fallback, float note = 1) =>
        Try(element, name, text => Automation.Parse(text, seed + name.Length, note, isRepeated), fallback is { } value ? Automation.CreateConstant(value) : null);

    /// <summary>
    /// A missing attribute gives the fallback silently, an unreadable one with a report. Exceptions
    /// other than FormatException pass through to the caller.
    /// </summary>
    T Try<T>(XElement element, string name, Func<string, T> read, T fallback)
    {
        if (element.Attribute(name) is not { } attribute) return fallback;
        try
        {
            return read(attribute.Value);
        }
        catch (FormatException failure)
        {
            new Entry(attribute, document).Report(failure.Message);
            return fallback;
        }
    }
}
