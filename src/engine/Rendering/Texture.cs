namespace Engine;

/// <summary>An image in memory: four bytes per pixel, or one if it is grey, starting with the lowest row.</summary>
public class Texture
{
    public string name;
    public int width, height;
    public byte[] pixels;
    /// <summary>Shows hard edges between pixels instead of interpolating.</summary>
    public bool nearest;
    public bool repeats;
    /// <summary>One byte per pixel, which shaders read as red.</summary>
    public bool grey;
    int firstChangedRow, changedEnd, usedEnd;
    public int Version { get; private set; } = 1;

    public void MarkChanged() => MarkChanged(0, height);
    public void MarkChanged(int row, int rows)
    {
        firstChangedRow = changedEnd == 0 ? row : Math.Min(firstChangedRow, row);
        changedEnd = Math.Min(Math.Max(changedEnd, row + rows), height);
        usedEnd = Math.Max(usedEnd, changedEnd);
        Version++;
    }

    /// <summary>Number of rows, from the first, that have ever been drawn to. Glyph atlases fill slowly.</summary>
    public int UsedRows => usedEnd == 0 ? height : usedEnd;

    /// <summary>Returns the rows that have changed since the last call, so that only these are uploaded.</summary>
    public (int first, int count) TakeChangedRows()
    {
        var rows = (firstChangedRow, changedEnd - firstChangedRow);
        firstChangedRow = changedEnd = 0;
        return rows;
    }
}

/// <summary>A texture that cameras draw into.</summary>
public sealed class RenderTarget : Texture
{
    public bool halfFloats;
    /// <summary>Multisampled, if the GPU is fast enough.</summary>
    public bool isAntialiased;
}
