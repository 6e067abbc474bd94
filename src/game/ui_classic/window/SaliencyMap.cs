namespace Clv;

/// <summary>Measures how much each part of the scene stands out: by contrast with its surroundings, and by fine detail.</summary>
public static class SaliencyMap
{
    /// <summary>Pixels of the thumbnail in each cell, horizontally and vertically.</summary>
    const int PixelsPerCell = 5;
    /// <summary>Cells on each side whose average a cell is compared with.</summary>
    const int SurroundingCells = 8;
    /// <summary>Weight of the colour difference to the surroundings.</summary>
    const float ContrastWeight = 14;
    /// <summary>Weight of the difference in brightness within a cell.</summary>
    const float DetailWeight = 6;
    /// <summary>Subtracted from each cell, so that slight differences don't count.</summary>
    const float MinSaliency = 0.7f;
    /// <summary>From this value on, a cell counts twice or more.</summary>
    const float StrikingSaliency = 7;

    /// <summary>Fills the cells, or leaves them at 0 if there is no image of the scene.</summary>
    public static void Measure(float[,] cells)
    {
        var (columns, rows) = (cells.GetLength(0), cells.GetLength(1));
        if (Camera.Main is not { } mainCamera || Devices.Display.Thumbnail(GetSceneCameras(mainCamera), columns * PixelsPerCell, rows * PixelsPerCell) is not { } thumbnail) return;
        var means = new Vector3[columns, rows];
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++) (means[x, y], cells[x, y]) = MeasureCell(thumbnail, columns * PixelsPerCell, x * PixelsPerCell, y * PixelsPerCell);
        var sums = BuildSummedAreaTable(means);
        for (int x = 0; x < columns; x++)
            for (int y = 0; y < rows; y++)
            {
                var (left, bottom, right, top) = (Math.Max(x - SurroundingCells, 0), Math.Max(y - SurroundingCells, 0), Math.Min(x + SurroundingCells + 1, columns), Math.Min(y + SurroundingCells + 1, rows));
                var surroundingMean = (sums[right, top] - sums[left, top] - sums[right, bottom] + sums[left, bottom]) / ((right - left) * (top - bottom));
                float saliency = MathF.Max(cells[x, y] * DetailWeight + Vector3.Distance(means[x, y], surroundingMean) * ContrastWeight - MinSaliency, 0);
                cells[x, y] = saliency * (1 + saliency / StrikingSaliency);
            }
    }

    /// <summary>Returns the active cameras that render to the same target as the main one, except those of the interface.</summary>
    static List<Camera> GetSceneCameras(Camera mainCamera) => [.. Camera.All.Where(c => c.IsActiveAndEnabled && c.target == mainCamera.target && !c.is2D && (c.mask & 1 << ScreenManager.layer) == 0).OrderBy(c => c.order)];

    /// <summary>Returns the average colour of a cell, and the difference between its darkest and its brightest pixel.</summary>
    static (Vector3 mean, float detail) MeasureCell(byte[] thumbnail, int width, int left, int bottom)
    {
        var sum = Vector3.Zero;
        float darkest = 1, brightest = 0;
        for (int y = bottom; y < bottom + PixelsPerCell; y++)
            for (int x = left; x < left + PixelsPerCell; x++)
            {
                int index = (y * width + x) * 4;
                var colour = new Vector3(thumbnail[index], thumbnail[index + 1], thumbnail[index + 2]) / 255;
                float brightness = Vector3.Dot(colour, new Vector3(0.3f, 0.59f, 0.11f));
                (sum, darkest, brightest) = (sum + colour, MathF.Min(darkest, brightness), MathF.Max(brightest, brightness));
            }
        return (sum / (PixelsPerCell * PixelsPerCell), brightest - darkest);
    }

    static Vector3[,] BuildSummedAreaTable(Vector3[,] cells)
    {
        var sums = new Vector3[cells.GetLength(0) + 1, cells.GetLength(1) + 1];
        for (int x = 0; x < cells.GetLength(0); x++)
            for (int y = 0; y < cells.GetLength(1); y++) sums[x + 1, y + 1] = cells[x, y] + sums[x, y + 1] + sums[x + 1, y] - sums[x, y];
        return sums;
    }
}
