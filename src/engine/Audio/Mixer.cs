namespace Engine;

/// <summary>Plain arithmetic that fills a buffer when a device, or a test, asks. A device may ask from a thread of its own.</summary>
public static class Mixer
{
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
    static float level = 1;
    static SoundGroup[] all = [];

    /// <summary>For sources without a group.</summary>
    internal static readonly SoundGroup Main = Group("Main");

    /// <summary>True while a device asks for sound. Without one the clock goes with the frames.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>The exact clock of what has been mixed, in seconds.</summary>
    public static double Time
    {
        get
        {
            lock (gate) return now / (double)Sound.Rate;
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

    /// <summary>Mixes the next moments, left and right side by side.</summary>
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
        foreach (var voice in voices) voice.Mix(now, spare);
        voices.RemoveAll(static v => v.ended);
        foreach (var room in rooms) room.PassOn();
        spare.Clear();
        foreach (var group in all) group.PassOn(spare);
        master.Clear();
        master.Add(spare, level, level, Listener.volume, Listener.volume);
        level = Listener.volume;
        limiter.PassOn(master, ready);
        now += Block.Size;
    }

    internal static bool Plays(Sound sound)
    {
        lock (gate) return voices.Exists(v => v.sound == sound);
    }

    internal static Voice Enter(Voice voice)
    {
        voice.sound.Prepare();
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

    /// <summary>At the end of a frame all its changes are heard together.</summary>
    internal static void Step()
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.Listen();
            if (HasDevice) return;
            double frames = Clock.RealDelta * Sound.Rate + rest;
            rest = frames - Math.Floor(frames);
            foreach (var voice in voices) voice.Skip(now, (int)frames);
            voices.RemoveAll(static v => v.ended);
            now += (int)frames;
        }
    }
}
