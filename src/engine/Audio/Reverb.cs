namespace Engine;

/// <summary>Base class of the reverbs. Levels are in millibels, from -10000 (silent) to 0.</summary>
public abstract class Room : Component
{
    public float room = -1000;
    /// <summary>Seconds until the echoes have faded by 60 dB.</summary>
    public float decay = 1.5f;
    /// <summary>Percentage of the delay lines in use: how dense the echoes are.</summary>
    public float density = 100;
    /// <summary>How much each echo is blurred, in percent.</summary>
    public float diffusion = 100;
    /// <summary>Seconds until the first echo, half a second at most. Distant walls answer later.</summary>
    public float delay;

    readonly Block wet = new();
    readonly DelayNetwork echoes = new(Sound.Rate);
    Block[] late;
    int now;
    float quiet = float.MaxValue;

    /// <summary>Adds the reverb of a block to another block.</summary>
    internal void Answer(Block heard, Block to)
    {
        quiet = heard.silent ? quiet + Block.Size / (float)Sound.Rate : 0;
        if (quiet > decay * 1.5f + delay) return;
        var input = delay > 0 ? Delayed(heard) : heard;
        wet.Clear();
        echoes.Tune(decay, density / 100, diffusion / 100);
        for (int i = 0; i < Block.Size; i++) (wet.left[i], wet.right[i]) = echoes.Next(input.left[i], input.right[i]);
        wet.silent = false;
        float level = FromMillibels(room);
        to.Add(wet, level, level, level, level);
    }

    Block Delayed(Block heard)
    {
        late ??= [.. Enumerable.Range(0, Sound.Rate / 2 / Block.Size).Select(_ => new Block())];
        var last = late[now = (now + 1) % late.Length];
        last.Clear();
        last.Add(heard, 1, 1, 1, 1);
        int blocks = Math.Clamp((int)(delay * Sound.Rate / Block.Size), 0, late.Length - 1);
        return late[(now + late.Length - blocks) % late.Length];
    }

    internal static float FromMillibels(float hundredths) => hundredths <= -10000 ? 0 : MathF.Pow(10, hundredths / 2000);
}

/// <summary>Gives the sound sources of its node a reverb of their own.</summary>
public class Reverb : Room
{
    /// <summary>Level of the direct sound.</summary>
    public float dry;

    internal readonly Block input = new();
    internal SoundGroup output;

    internal void PassOn()
    {
        if (output == null) return;
        float level = FromMillibels(dry);
        output.sum.Add(input, level, level, level, level);
        Answer(input, output.sum);
        input.Clear();
    }

    protected internal override void OnActivated() => Mixer.Add(this);
    protected internal override void OnDeactivated() => Mixer.Remove(this);
}

/// <summary>Gives a whole group of sounds a reverb, by default all sounds of the scene. Those of the interface have other groups and stay dry.</summary>
public class ReverbZone : Room
{
    public string group = "Scene";

    protected internal override void OnActivated() => Mixer.Add(this);
    protected internal override void OnDeactivated() => Mixer.Remove(this);
}
