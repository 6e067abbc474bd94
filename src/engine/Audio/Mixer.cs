namespace Engine;

/// <summary>Mixes all sounds in software and fills a buffer on request. A sound device may request from a thread of its own.</summary>
public static class Mixer
{
    /// <summary>Frames of the mix that <see cref="Loudness"/> measures.</summary>
    const int LoudnessFrames = 4096;
    /// <summary>Sounds are rendered with headroom. This factor gives the mix the loudness that players expect of a game.</summary>
    public const float Gain = 1.9f;

    /// <summary>The sound device's thread holds this lock for a single block at a time, so that neither thread waits long.</summary>
    static readonly Lock mixLock = new();
    static readonly List<Voice> voices = new(128);
    static readonly List<Reverb> reverbs = [];
    static readonly Dictionary<string, SoundGroup> groups = [];
    static readonly Block scratch = new(), master = new();
    static readonly Limiter limiter = new();
    static readonly float[] mixed = new float[Block.Size * 2];
    static int usedSamples = mixed.Length;
    static long mixedFrames;
    static double remainingFrames;
    static float masterGain = Gain;
    static SoundGroup[] allGroups = [];
    /// <summary>One sum of squared samples for each of the last blocks.</summary>
    static readonly float[] squareSums = new float[LoudnessFrames / Block.Size];
    static bool isLoudnessRequested;

    /// <summary>The group of all sources that have none.</summary>
    internal static readonly SoundGroup DefaultGroup = GetGroup("Main");

    /// <summary>Whether a sound device requests samples. Without one, the mixer's clock advances with the frames of the game.</summary>
    public static bool HasDevice { get; set; }

    /// <summary>Receives every mixed block as interleaved stereo, and the limiter's gain. If it is set while there is no device, all blocks are mixed, and mixing waits until the sounds are rendered.</summary>
    public static Action<float[], float> Monitor { get; set; }

    /// <summary>The sounds that are playing at a volume above 0, and these volumes, without the volume of their group.</summary>
    public static IEnumerable<(Sound sound, float volume)> AudibleSounds
    {
        get
        {
            lock (mixLock) return [.. voices.Where(static v => v.Loudness > 0).Select(static v => (v.Sound, v.Loudness))];
        }
    }

    /// <summary>The mixer's clock, in seconds.</summary>
    public static double Time
    {
        get
        {
            lock (mixLock) return mixedFrames / (double)Sound.Rate;
        }
    }

    /// <summary>RMS level of the last 4096 frames of the left channel. Without a device, the mixer only mixes a frame of the game if this was read since the previous one, or if there is a <see cref="Monitor"/>.</summary>
    public static float Loudness
    {
        get
        {
            lock (mixLock)
            {
                isLoudnessRequested = true;
                float sum = 0;
                foreach (float square in squareSums) sum += square;
                return MathF.Sqrt(sum / LoudnessFrames);
            }
        }
    }

    public static SoundGroup GetGroup(string name)
    {
        lock (mixLock)
        {
            if (groups.TryGetValue(name, out var group)) return group;
            groups[name] = group = new SoundGroup(name);
            allGroups = [.. groups.Values];
            return group;
        }
    }

    /// <summary>Sets a parameter of a group: "SceneCutoff" and "SceneVolume" belong to the group "Scene".</summary>
    public static void SetValue(string name, float value)
    {
        if (name.EndsWith("Cutoff")) GetGroup(name[..^6]).LowPass = value;
        else if (name.EndsWith("Volume")) GetGroup(name[..^6]).Volume = value;
    }

    public static float GetValue(string name) =>
        name.EndsWith("Cutoff") ? GetGroup(name[..^6]).LowPass : name.EndsWith("Volume") ? GetGroup(name[..^6]).Volume : 0;

    /// <summary>Mixes the next frames as interleaved stereo.</summary>
    public static void Fill(Span<float> buffer)
    {
        while (!buffer.IsEmpty)
        {
            if (usedSamples == mixed.Length)
            {
                lock (mixLock) Mix();
                usedSamples = 0;
            }
            int count = Math.Min(buffer.Length, mixed.Length - usedSamples);
            mixed.AsSpan(usedSamples, count).CopyTo(buffer);
            buffer = buffer[count..];
            usedSamples += count;
        }
    }

    static void Mix()
    {
        if (Monitor != null && !HasDevice)
            foreach (var voice in voices) voice.Sound.WaitForRendering();
        foreach (var voice in voices) voice.Mix(mixedFrames, scratch);
        voices.RemoveAll(static v => v.HasEnded);
        foreach (var reverb in reverbs) reverb.Process();
        scratch.Clear();
        foreach (var group in allGroups) group.MixInto(scratch);
        master.Clear();
        float targetGain = Listener.Volume * Gain;
        master.Add(scratch, masterGain, masterGain, targetGain, targetGain);
        masterGain = targetGain;
        limiter.Process(master, mixed);
        float sum = 0;
        for (int i = 0; i < mixed.Length; i += 2) sum += mixed[i] * mixed[i];
        squareSums[mixedFrames / Block.Size % squareSums.Length] = sum;
        Monitor?.Invoke(mixed, limiter.Gain);
        mixedFrames += Block.Size;
    }

    internal static bool IsPlaying(Sound sound)
    {
        lock (mixLock) return voices.Exists(v => v.Sound == sound);
    }

    internal static Voice AddVoice(Voice voice)
    {
        voice.Prepare();
        lock (mixLock) voices.Add(voice);
        return voice;
    }

    internal static void StopVoice(Voice voice)
    {
        lock (mixLock) voice.FadeOut();
    }

    internal static void Add(Reverb reverb)
    {
        lock (mixLock) reverbs.Add(reverb);
    }

    internal static void Remove(Reverb reverb)
    {
        lock (mixLock) reverbs.Remove(reverb);
    }

    internal static void Add(ReverbZone zone)
    {
        var group = GetGroup(zone.group);
        lock (mixLock) group.zones.Add(zone);
    }

    internal static void Remove(ReverbZone zone)
    {
        var group = GetGroup(zone.group);
        lock (mixLock) group.zones.Remove(zone);
    }

    /// <summary>Removes all sounds and sets the clock to 0, so that songs end at the same frame whatever was played before.</summary>
    internal static void Reset()
    {
        lock (mixLock)
        {
            voices.Clear();
            (mixedFrames, remainingFrames, usedSamples) = (0, 0, mixed.Length);
        }
    }

    /// <summary>Called once a frame, after all updates, so that their changes become audible together. Without a device, this also advances the mixer's clock.</summary>
    internal static void Step()
    {
        lock (mixLock)
        {
            foreach (var voice in voices) voice.ReadSource();
            if (HasDevice) return;
            double frames = Clock.RealDelta * Sound.Rate + remainingFrames;
            if (isLoudnessRequested || Monitor != null)
            {
                isLoudnessRequested = false;
                for (; frames >= Block.Size; frames -= Block.Size) Mix();
                remainingFrames = frames;
                return;
            }
            Array.Clear(squareSums);
            remainingFrames = frames - Math.Floor(frames);
            foreach (var voice in voices) voice.Skip(mixedFrames, (int)frames);
            voices.RemoveAll(static v => v.HasEnded);
            mixedFrames += (int)frames;
        }
    }
}
