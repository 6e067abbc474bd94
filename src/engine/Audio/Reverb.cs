namespace Engine;

/// <summary>On a source's node: puts its sound into a room. Levels are hundredths of a decibel, from -10000 to 0.</summary>
public class Reverb : Component
{
    public float dry, room = -1000;
    /// <summary>Seconds until the room is quiet.</summary>
    public float decay = 1.5f;
    /// <summary>In percent: how many echoes there are, and how far each is blurred.</summary>
    public float density = 100, diffusion = 100;

    internal readonly Block input = new();
    internal SoundGroup output;
    readonly Block wet = new();
    readonly Echoes echoes = new(Sound.Rate);
    float quiet = float.MaxValue;

    internal void PassOn()
    {
        quiet = input.silent ? quiet + Block.Size / (float)Sound.Rate : 0;
        if (output == null || quiet > decay * 1.5f) return;
        wet.Clear();
        float level = Level(room);
        echoes.Tune(decay, density / 100, diffusion / 100);
        for (int i = 0; i < Block.Size; i++)
            (wet.left[i], wet.right[i]) = echoes.Next(input.left[i], input.right[i]);
        wet.silent = false;
        output.sum.Add(input, Level(dry), Level(dry), Level(dry), Level(dry));
        output.sum.Add(wet, level, level, level, level);
        input.Clear();
    }

    static float Level(float hundredths) => hundredths <= -10000 ? 0 : MathF.Pow(10, hundredths / 2000);

    protected internal override void SwitchedOn() => Mixer.Add(this);
    protected internal override void SwitchedOff() => Mixer.Remove(this);
}
