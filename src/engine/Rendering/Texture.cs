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
    int firstChangedRow, changedRowsEnd, usedRowsEnd;
    public int Version { get; private set; } = 1;

    public void MarkChanged() => MarkChanged(0, height);
    public void MarkChanged(int firstRow, int rowCount)
    {
        firstChangedRow = changedRowsEnd == 0 ? firstRow : Math.Min(firstChangedRow, firstRow);
        changedRowsEnd = Math.Min(Math.Max(changedRowsEnd, firstRow + rowCount), height);
        usedRowsEnd = Math.Max(usedRowsEnd, changedRowsEnd);
        Version++;
    }

    /// <summary>Number of rows, from the first, that have ever been drawn to. Glyph atlases fill slowly.</summary>
    public int UsedRows => usedRowsEnd == 0 ? height : usedRowsEnd;

    /// <summary>Returns the rows that have changed since the last call, so that only these are uploaded.</summary>
    public (int first, int count) TakeChangedRows()
    {
        var rows = (firstChangedRow, changedRowsEnd - firstChangedRow);
        firstChangedRow = changedRowsEnd = 0;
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
