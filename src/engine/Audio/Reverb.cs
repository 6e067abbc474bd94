namespace Engine;

/// <summary>Base class of the reverbs. Levels are in millibels, from -10000 (silent) to 0.</summary>
public abstract class ReverbBase : Component
{
    public float wetLevel = -1000;
    /// <summary>Seconds until the echoes have faded by 60 dB.</summary>
    public float decay = 1.5f;
    /// <summary>Percentage of the delay lines in use: how dense the echoes are.</summary>
    public float density = 100;
    /// <summary>How much each echo is blurred, in percent.</summary>
    public float diffusion = 100;
    /// <summary>Additional seconds before the first echo, half a second at most. More distant walls need a longer delay.</summary>
    public float delay;

    readonly Block wet = new();
    readonly DelayNetwork echoes = new(Sound.Rate);
    Block[] delayedBlocks;
    int newestBlock;
    float silentDuration = float.MaxValue;

    /// <summary>Adds the reverb of a block to another block.</summary>
    internal void AddReverb(Block input, Block target)
    {
        silentDuration = input.IsSilent ? silentDuration + Block.Size / (float)Sound.Rate : 0;
        if (silentDuration > decay * 1.5f + delay) return;
        var delayed = delay > 0 ? Delay(input) : input;
        wet.Clear();
        echoes.Configure(decay, density / 100, diffusion / 100);
        for (int i = 0; i < Block.Size; i++) (wet.Left[i], wet.Right[i]) = echoes.Process(delayed.Left[i], delayed.Right[i]);
        wet.IsSilent = false;
        float level = FromMillibels(wetLevel);
        target.Add(wet, level, level, level, level);
    }

    Block Delay(Block input)
    {
        delayedBlocks ??= [.. Enumerable.Range(0, Sound.Rate / 2 / Block.Size).Select(_ => new Block())];
        var newest = delayedBlocks[newestBlock = (newestBlock + 1) % delayedBlocks.Length];
        newest.Clear();
        newest.Add(input, 1, 1, 1, 1);
        int blocks = Math.Clamp((int)(delay * Sound.Rate / Block.Size), 0, delayedBlocks.Length - 1);
        return delayedBlocks[(newestBlock + delayedBlocks.Length - blocks) % delayedBlocks.Length];
    }

    internal static float FromMillibels(float millibels) => millibels <= -10000 ? 0 : MathF.Pow(10, millibels / 2000);
}

/// <summary>Gives the sound sources of its node a reverb of their own.</summary>
public class Reverb : ReverbBase
{
    /// <summary>Level of the direct sound.</summary>
    public float dryLevel;

    internal readonly Block input = new();
    internal SoundGroup output;

    internal void Process()
    {
        if (output == null) return;
        float level = FromMillibels(dryLevel);
        output.sum.Add(input, level, level, level, level);
        AddReverb(input, output.sum);
        input.Clear();
    }

    protected internal override void OnActivated() => Mixer.Add(this);
    protected internal override void OnDeactivated() => Mixer.Remove(this);
}

/// <summary>Gives a whole group of sounds a reverb.</summary>
public class ReverbZone : ReverbBase
{
    public string group = "Scene";

    protected internal override void OnActivated() => Mixer.Add(this);
    protected internal override void OnDeactivated() => Mixer.Remove(this);
}
