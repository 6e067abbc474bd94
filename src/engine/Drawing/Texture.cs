namespace Engine;

/// <summary>A picture in memory, four bytes a point, the lowest row first.</summary>
public class Texture
{
    public string name;
    public int width, height;
    public byte[] pixels;
    /// <summary>Hard edges between points instead of smooth ones.</summary>
    public bool nearest;
    public bool repeats;
    public int Version { get; private set; } = 1;
    public void Changed() => Version++;
}

/// <summary>A picture that cameras draw into.</summary>
public sealed class RenderTarget : Texture
{
    public bool halfFloats;
    public bool depth = true;
}
