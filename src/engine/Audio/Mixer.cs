namespace Engine;

/// <summary>Mixes all sounds in software and fills a buffer on request. A sound device may request from a thread of its own.</summary>
public static class Mixer
{
    const int Recent = 4096;
    /// <summary>Sounds are rendered with headroom. This factor gives the mix the loudness that players expect of a game.</summary>
    public const float Gain = 1.9f;

    // The sound device's thread holds it for one block at a time, so that neither side waits long.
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
    // One sum of squared samples for each of the last blocks.
    static readonly float[] squares = new float[Recent / Block.Size];
    static bool somebodyListens;

    /// <summary>The group of all sources that have none.</summary>
    internal static readonly SoundGroup Main = Group("Main");

    /// <summary>Whether a sound device requests samples. Without one, the mixer's clock advances with the frames of the game.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>Receives every mixed block as interleaved stereo, and the limiter's gain. If it is set while there is no device, all blocks are mixed, and mixing waits until the sounds are rendered.</summary>
    public static Action<float[], float> Monitor { get; set; }

    /// <summary>The sounds that can be heard now, and their volumes.</summary>
    public static IEnumerable<(Sound sound, float volume)> AudibleSounds
    {
        get
        {
            lock (gate) return [.. voices.Where(static v => v.Loudness > 0).Select(static v => (v.sound, v.Loudness))];
        }
    }

    /// <summary>Seconds that have been mixed so far: the clock for <see cref="SoundSource.PlayAt"/>.</summary>
    public static double Time
    {
        get
        {
            lock (gate) return now / (double)Sound.Rate;
        }
    }

    /// <summary>RMS level of the last 4096 frames of the left channel. Without a device, the mixer only mixes a frame of the game if this was read since the previous one.</summary>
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

    /// <summary>Sets a parameter of a group: "SceneCutoff" and "SceneVolume" belong to the group "Scene".</summary>
    public static void Set(string name, float value)
    {
        if (name.EndsWith("Cutoff")) Group(name[..^6]).lowPass = value;
        else if (name.EndsWith("Volume")) Group(name[..^6]).volume = value;
    }

    public static float GetValue(string name) =>
        name.EndsWith("Cutoff") ? Group(name[..^6]).lowPass : name.EndsWith("Volume") ? Group(name[..^6]).volume : 0;

    /// <summary>Mixes the next frames as interleaved stereo.</summary>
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

    /// <summary>Restores the state at program start, so that songs end at the same frame whatever was played before.</summary>
    internal static void Reset()
    {
        lock (gate)
        {
            voices.Clear();
            (now, rest, used) = (0, 0, ready.Length);
        }
    }

    /// <summary>Called once a frame, after all updates, so that their changes become audible together. Without a device, this also advances the mixer's clock.</summary>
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
