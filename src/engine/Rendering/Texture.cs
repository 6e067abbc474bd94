namespace Engine;

/// <summary>An image in memory: four bytes per pixel, or one if it is grey, starting with the lowest row.</summary>
public class Texture
{
    public string Name;
    public int Width, Height;
    public byte[] Pixels;
    /// <summary>Shows hard edges between pixels instead of interpolating.</summary>
    public bool Nearest;
    public bool Repeats;
    /// <summary>One byte per pixel, which shaders read as red.</summary>
    public bool Grey;
    int firstChangedRow, changedRowsEnd, usedRowsEnd;
    public int Version { get; private set; } = 1;

    public void MarkChanged() => MarkChanged(0, Height);
    public void MarkChanged(int firstRow, int rowCount)
    {
        firstChangedRow = changedRowsEnd == 0 ? firstRow : Math.Min(firstChangedRow, firstRow);
        changedRowsEnd = Math.Min(Math.Max(changedRowsEnd, firstRow + rowCount), Height);
        usedRowsEnd = Math.Max(usedRowsEnd, changedRowsEnd);
        Version++;
    }

    /// <summary>Number of rows, from the first, that have ever been marked as changed; all rows if none have. Glyph atlases fill slowly.</summary>
    public int UsedRows => usedRowsEnd == 0 ? Height : usedRowsEnd;

    /// <summary>Returns the rows that have changed since the last call.</summary>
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
    public bool HalfFloats;
    /// <summary>Multisampled, if the GPU is fast enough.</summary>
    public bool IsAntialiased;
}
