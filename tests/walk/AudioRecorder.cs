using System.Text;

namespace Walks;

/// <summary>Records what the player hears: a WAV file, a list of when each sound starts and ends, and the loudness of each scene, measured as in broadcasting.</summary>
public sealed class AudioRecorder : IDisposable
{
    /// <summary>A tenth of a second, in audio frames. Loudness is measured over four steps.</summary>
    const int StepLength = Sound.Rate / 10, StepsPerMeasurement = 4;
    const float Silence = -70, RelativeGate = 10;
    /// <summary>Highest loudness at any moment, in LUFS. Like the other limits, this has some tolerance beyond docs/making.md.</summary>
    const float MaxPeak = -11.5f;
    /// <summary>Level that a scene may not exceed for more than three quarters of the time, in LUFS.</summary>
    const float MaxSteadyLevel = -20;
    /// <summary>Shorter scenes have no limit for their steady level. In seconds.</summary>
    const float MinSceneDuration = 20;
    /// <summary>Lowest gain of the limiter.</summary>
    const float MinLimiterGain = 0.89f;

    sealed class SceneLoudness
    {
        public readonly List<double> Powers = [];
        public int Steps, LimitedSteps;
        public float LowestGain = 1;
        public double MaxPower, MaxPowerTime;
    }

    readonly Stream file;
    readonly BinaryWriter wave;
    readonly TextWriter log;
    readonly SortedDictionary<string, SceneLoudness> scenes = [];
    /// <summary>The sounds that are playing, with their highest volume so far.</summary>
    readonly SortedDictionary<string, float> playingVolumes = [];
    readonly Queue<double> recentPowers = new();
    readonly Weighting left = new(), right = new();
    long frames;
    double squareSum;
    int framesInStep;
    float stepGain = 1;
    string scene;

    /// <summary>Without a path, only measures the loudness.</summary>
    public AudioRecorder(string path = null)
    {
        file = path == null ? Stream.Null : File.Create(path);
        wave = new BinaryWriter(file);
        log = path == null ? TextWriter.Null : new StreamWriter(Path.ChangeExtension(path, ".txt"));
        WriteHeader();
        Mixer.Monitor = Record;
    }

    void Record(float[] block, float gain)
    {
        stepGain = MathF.Min(stepGain, gain);
        for (int i = 0; i < block.Length; i += 2)
        {
            wave.Write((short)(block[i] * short.MaxValue));
            wave.Write((short)(block[i + 1] * short.MaxValue));
            double l = left.Next(block[i]), r = right.Next(block[i + 1]);
            squareSum += l * l + r * r;
            frames++;
            if (++framesInStep == StepLength) EndStep();
        }
    }

    void EndStep()
    {
        if (scene != Stage.SceneName)
        {
            recentPowers.Clear();
            log.WriteLine($"{CurrentTime}  {scene = Stage.SceneName}");
        }
        if (!scenes.TryGetValue(scene, out var current)) scenes[scene] = current = new SceneLoudness();
        recentPowers.Enqueue(squareSum / StepLength);
        if (recentPowers.Count > StepsPerMeasurement) recentPowers.Dequeue();
        if (recentPowers.Count == StepsPerMeasurement)
        {
            double power = recentPowers.Average();
            current.Powers.Add(power);
            if (power > current.MaxPower) (current.MaxPower, current.MaxPowerTime) = (power, frames / (double)Sound.Rate);
        }
        current.Steps++;
        if (stepGain < 0.995f) current.LimitedSteps++;
        current.LowestGain = MathF.Min(current.LowestGain, stepGain);
        (squareSum, framesInStep, stepGain) = (0, 0, 1);

        var audible = Mixer.AudibleSounds.GroupBy(v => v.sound.name ?? "?").ToDictionary(g => g.Key, g => g.Max(v => v.volume));
        foreach (var (endedSound, volume) in playingVolumes.Where(sound => !audible.ContainsKey(sound.Key)).ToList())
        {
            playingVolumes.Remove(endedSound);
            log.WriteLine($"{CurrentTime}    - {endedSound} {volume:0.00}");
        }
        foreach (var (name, volume) in audible.OrderBy(v => v.Key))
        {
            if (!playingVolumes.TryGetValue(name, out float previousVolume)) log.WriteLine($"{CurrentTime}    + {name} {volume:0.00}");
            playingVolumes[name] = MathF.Max(previousVolume, volume);
        }
    }

    string CurrentTime => $"{frames / (double)Sound.Rate,8:0.0}";

    /// <summary>Returns a table with the loudness and the loudest moment of each scene in LUFS, and how much the limiter has turned it down.</summary>
    public IEnumerable<string> GetReport()
    {
        yield return $"{"",-20}{"seconds",9}{"LUFS",8}{"loudest",9}{"limited",9}{"by up to",10}";
        foreach (var (name, p) in scenes)
            yield return $"{name,-20}{p.Steps / 10f,9:0}{GetIntegratedLoudness(p.Powers),8:0.0}{ToLufs(p.MaxPower),9:0.0}"
                + $"{100 * p.LimitedSteps / p.Steps,7} %{20 * MathF.Log10(1 / p.LowestGain),7:0.0} dB";
    }

    /// <summary>Returns passages that would make a player reach for the volume.</summary>
    public IEnumerable<string> FindLoudPassages()
    {
        foreach (var (name, p) in scenes)
        {
            if (ToLufs(p.MaxPower) > MaxPeak) yield return $"{name}: {ToLufs(p.MaxPower):0.0} LUFS at {p.MaxPowerTime:0.0} s";
            if (p.Steps >= MinSceneDuration * 10 && ToLufs(p.Powers.Order().ElementAt(p.Powers.Count / 4)) is var steadyLevel and > MaxSteadyLevel) yield return $"{name}: {steadyLevel:0.0} LUFS and more for most of the time";
            if (p.LowestGain < MinLimiterGain) yield return $"{name}: everything is turned down by up to {20 * MathF.Log10(1 / p.LowestGain):0.0} dB";
        }
    }

    /// <summary>Silence does not count, and neither does anything much quieter than the rest.</summary>
    static double GetIntegratedLoudness(List<double> powers)
    {
        var audible = powers.Where(p => ToLufs(p) > Silence).ToList();
        if (audible.Count == 0) return Silence;
        double gate = ToLufs(audible.Average()) - RelativeGate;
        return ToLufs(audible.Where(p => ToLufs(p) > gate).Average());
    }

    static double ToLufs(double power) => power <= 0 ? Silence : Math.Max(-0.691 + 10 * Math.Log10(power), Silence);

    void WriteHeader()
    {
        const int Channels = 2, BytesPerSample = 2;
        uint size = (uint)(frames * Channels * BytesPerSample);
        file.Position = 0;
        wave.Write(Encoding.ASCII.GetBytes("RIFF"));
        wave.Write(36 + size);
        wave.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        wave.Write(16);
        wave.Write((short)1);
        wave.Write((short)Channels);
        wave.Write(Sound.Rate);
        wave.Write(Sound.Rate * Channels * BytesPerSample);
        wave.Write((short)(Channels * BytesPerSample));
        wave.Write((short)(8 * BytesPerSample));
        wave.Write(Encoding.ASCII.GetBytes("data"));
        wave.Write(size);
    }

    public void Dispose()
    {
        Mixer.Monitor = null;
        wave.Flush();
        WriteHeader();
        wave.Dispose();
        log.Dispose();
    }

    /// <summary>Weights frequencies as the ear does, according to ITU-R BS.1770 at 48 kHz.</summary>
    sealed class Weighting
    {
        readonly Biquad shelf = new(1.53512485958697, -2.69169618940638, 1.19839281085285, -1.69065929318241, 0.73248077421585);
        readonly Biquad highPass = new(1, -2, 1, -1.99004745483398, 0.99007225036621);

        public double Next(double value) => highPass.Next(shelf.Next(value));
    }

    sealed class Biquad(double b0, double b1, double b2, double a1, double a2)
    {
        double first, second;

        public double Next(double value)
        {
            double result = b0 * value + first;
            first = b1 * value - a1 * result + second;
            second = b2 * value - a2 * result;
            return result;
        }
    }
}
