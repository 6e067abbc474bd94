/*
 * Enlarges a boolean grid by a whole factor while smoothing staircase edges. Enlarge doubles as
 * long as the factor is even and triples what remains, building a new array each time. Both steps
 * choose corners from the four direct neighbours, where row y + 1 lies above row y and everything
 * outside the grid counts as unset.
 */
namespace Engine;

/// <summary>Enlarges drawings made of pixels so that slants and curves stay slants and curves.</summary>
static class PixelScaling
{
    /// <summary>
    /// A factor of 1 returns the given array itself, not a copy; 6 doubles once, then triples.
    /// </summary>
    public static bool[,] Enlarge(bool[,] pixels, int times) => times switch
    {
        1 => pixels,
        _ when times % 2 == 0 => Enlarge(Twice(pixels), times / 2),
        _ => Thrice(pixels),
    };

    /// <summary>A corner of a pixel takes the colour of its two neighbours there, when these agree and the ones opposite do not.</summary>
    static bool[,] Twice(bool[,] p)
    {
        int height = p.GetLength(0), width = p.GetLength(1);
        var large = new bool[height * 2, width * 2];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                bool here = p[y, x], up = At(p, y + 1, x), down = At(p, y - 1, x), left = At(p, y, x - 1), right = At(p, y, x + 1);
                // An empty pixel with set ones only to its left and above gets its upper left
                // quarter filled. A lone set pixel stays square, because its neighbours all agree.
                large[y * 2, x * 2] = left == down && left != up && down != right ? left : here;
                large[y * 2, x * 2 + 1] = down == right && down != left && right != up ? right : here;
                large[y * 2 + 1, x * 2] = up == left && up != right && left != down ? left : here;
                large[y * 2 + 1, x * 2 + 1] = up == right && up != left && right != down ? right : here;
            }
        return large;
    }

    static bool[,] Thrice(bool[,] p)
    {
        int height = p.GetLength(0), width = p.GetLength(1);
        var large = new bool[height * 3, width * 3];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                bool here = p[y, x], up = At(p, y + 1, x), down = At(p, y - 1, x), left = At(p, y, x - 1), right = At(p, y, x + 1);
                // The whole block is filled first, since the tests below overwrite only corners.
                for (int i = 0; i < 9; i++) large[y * 3 + i / 3, x * 3 + i % 3] = here;
                if (left == down && left != up && down != right) large[y * 3, x * 3] = left;
                if (down == right && down != left && right != up) large[y * 3, x * 3 + 2] = right;
                if (up == left && up != right && left != down) large[y * 3 + 2, x * 3] = left;
                if (up == right && up != left && right != down) large[y * 3 + 2, x * 3 + 2] = right;
            }
        return large;
    }

    static bool At(bool[,] p, int y, int x) => y >= 0 && x >= 0 && y < p.GetLength(0) && x < p.GetLength(1) && p[y, x];
}
