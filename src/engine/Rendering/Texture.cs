namespace Engine;

/// <summary>A picture in memory, four bytes a point (one if it is grey), the lowest row first.</summary>
public class Texture
{
    public string name;
    public int width, height;
    public byte[] pixels;
    /// <summary>Hard edges between points instead of smooth ones.</summary>
    public bool nearest;
    public bool repeats;
    /// <summary>Only one value for each point; shaders find it as red.</summary>
    public bool grey;
    int firstChanged, endOfChanged, endOfUsed;
    public int Version { get; private set; } = 1;

    public void MarkChanged() => MarkChanged(0, height);
    public void MarkChanged(int row, int rows)
    {
        firstChanged = endOfChanged == 0 ? row : Math.Min(firstChanged, row);
        endOfChanged = Math.Min(Math.Max(endOfChanged, row + rows), height);
        endOfUsed = Math.Max(endOfUsed, endOfChanged);
        Version++;
    }

    /// <summary>Above these nothing has ever been drawn: sheets of letters fill slowly.</summary>
    public int UsedRows => endOfUsed == 0 ? height : endOfUsed;

    /// <summary>The rows that changed since the last call, for whoever keeps a copy.</summary>
    public (int first, int count) TakeChangedRows()
    {
        var rows = (firstChanged, endOfChanged - firstChanged);
        firstChanged = endOfChanged = 0;
        return rows;
    }
}

/// <summary>A picture that cameras draw into.</summary>
public sealed class RenderTarget : Texture
{
    public bool halfFloats;
    /// <summary>With smooth edges, where the card has the time.</summary>
    public bool antialiased;
    public bool depth = true;
}
