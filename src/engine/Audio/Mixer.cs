namespace Engine;

/// <summary>Plain arithmetic that fills a buffer when a device, or a test, asks. A device may ask from a thread of its own.</summary>
public static class Mixer
{
    const int Recent = 4096;
    /// <summary>Sounds are made with room to spare. Together they come out as loud as players expect of a game.</summary>
    public const float Gain = 1.9f;

    // Held for one block at most, so that neither side keeps the other waiting.
    static readonly Lock gate = new();
    static readonly List<Voice> voices = new(128);
    static readonly List<Reverb> rooms = [];
    static readonly Dictionary<string, SoundGroup> groups = [];
    static readonly Block spare = new(), master = new();
    static readonly Limiter limiter = new();
    static readonly float[] ready = new float[Block.Size * 2];
    static int used = ready.Length;
    static long now;
    static double rest;
    static float level = Gain;
    static SoundGroup[] all = [];
    // One sum for each of the last blocks.
    static readonly float[] squares = new float[Recent / Block.Size];
    static bool somebodyListens;

    /// <summary>For sources without a group.</summary>
    internal static readonly SoundGroup Main = Group("Main");

    /// <summary>True while a device asks for sound. Without one the clock goes with the frames.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>Hears all that is mixed, block by block, and how far the limiter has turned it down. Without a device everything is then really mixed, and waits until it has been made.</summary>
    public static Action<float[], float> Monitor { get; set; }

    /// <summary>What can be heard now, and how loud it plays.</summary>
    public static IEnumerable<(Sound sound, float volume)> AudibleSounds
    {
        get
        {
            lock (gate) return [.. voices.Where(static v => v.Loudness > 0).Select(static v => (v.sound, v.Loudness))];
        }
    }

    /// <summary>The exact clock of what has been mixed, in seconds.</summary>
    public static double Time
    {
        get
        {
            lock (gate) return now / (double)Sound.Rate;
        }
    }

    /// <summary>How loud the last 4096 frames were on the left: their root mean square. Where no device asks for sound, the mix is made from the first question on.</summary>
    public static float Loudness
    {
        get
        {
            lock (gate)
            {
                somebodyListens = true;
                float sum = 0;
                foreach (float square in squares) sum += square;
                return MathF.Sqrt(sum / Recent);
            }
        }
    }

    public static SoundGroup Group(string name)
    {
        lock (gate)
        {
            if (groups.TryGetValue(name, out var group)) return group;
            groups[name] = group = new SoundGroup(name);
            all = [.. groups.Values];
            return group;
        }
    }

    /// <summary>Groups answer to "SceneCutoff" and "SceneVolume", with their own name in front.</summary>
    public static void Set(string name, float value)
    {
        if (name.EndsWith("Cutoff")) Group(name[..^6]).lowPass = value;
        else if (name.EndsWith("Volume")) Group(name[..^6]).volume = value;
    }

    public static float GetValue(string name) =>
        name.EndsWith("Cutoff") ? Group(name[..^6]).lowPass : name.EndsWith("Volume") ? Group(name[..^6]).volume : 0;

    /// <summary>Mixes the next frames, left and right side by side.</summary>
    public static void Fill(Span<float> buffer)
    {
        while (!buffer.IsEmpty)
        {
            if (used == ready.Length)
            {
                lock (gate) Mix();
                used = 0;
            }
            int count = Math.Min(buffer.Length, ready.Length - used);
            ready.AsSpan(used, count).CopyTo(buffer);
            buffer = buffer[count..];
            used += count;
        }
    }

    static void Mix()
    {
        if (Monitor != null && !HasDevice)
            foreach (var voice in voices) voice.sound.Await();
        foreach (var voice in voices) voice.Mix(now, spare);
        voices.RemoveAll(static v => v.ended);
        foreach (var room in rooms) room.PassOn();
        spare.Clear();
        foreach (var group in all) group.PassOn(spare);
        master.Clear();
        float wanted = Listener.volume * Gain;
        master.Add(spare, level, level, wanted, wanted);
        level = wanted;
        limiter.PassOn(master, ready);
        float sum = 0;
        for (int i = 0; i < ready.Length; i += 2) sum += ready[i] * ready[i];
        squares[now / Block.Size % squares.Length] = sum;
        Monitor?.Invoke(ready, limiter.Level);
        now += Block.Size;
    }

    internal static bool Plays(Sound sound)
    {
        lock (gate) return voices.Exists(v => v.sound == sound);
    }

    internal static Voice Enter(Voice voice)
    {
        voice.Prepare();
        lock (gate) voices.Add(voice);
        return voice;
    }

    internal static void Leave(Voice voice)
    {
        lock (gate) voice.Leave();
    }

    internal static void Add(Reverb room)
    {
        lock (gate) rooms.Add(room);
    }

    internal static void Remove(Reverb room)
    {
        lock (gate) rooms.Remove(room);
    }

    internal static void Add(ReverbZone zone)
    {
        var group = Group(zone.group);
        lock (gate) group.zones.Add(zone);
    }

    internal static void Remove(ReverbZone zone)
    {
        var group = Group(zone.group);
        lock (gate) group.zones.Remove(zone);
    }

    /// <summary>As at the start of the program: songs end at the same frame, whatever was heard before.</summary>
    internal static void Reset()
    {
        lock (gate)
        {
            voices.Clear();
            (now, rest, used) = (0, 0, ready.Length);
        }
    }

    /// <summary>At the end of a frame all its changes are heard together.</summary>
    internal static void Step()
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.Listen();
            if (HasDevice) return;
            double frames = Clock.RealDelta * Sound.Rate + rest;
            if (somebodyListens || Monitor != null)
            {
                somebodyListens = false;
                for (; frames >= Block.Size; frames -= Block.Size) Mix();
                rest = frames;
                return;
            }
            Array.Clear(squares);
            rest = frames - Math.Floor(frames);
            foreach (var voice in voices) voice.Skip(now, (int)frames);
            voices.RemoveAll(static v => v.ended);
            now += (int)frames;
        }
    }
}
