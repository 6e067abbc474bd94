namespace Engine;

/// <summary>Suggests names for misspelt ones.</summary>
public static class Spelling
{
    /// <summary>Returns ", did you mean "x"?", or an empty text.</summary>
    public static string Suggest(string misspelt, IEnumerable<string> names) =>
        FindNearest(misspelt, names) is { } name ? $", did you mean \"{name}\"?" : "";

    public static string FindNearest(string misspelt, IEnumerable<string> names)
    {
        string best = null;
        misspelt = misspelt.ToLowerInvariant();
        var bestScore = (distance: Math.Max(2, misspelt.Length / 3) + 1, negativePrefixLength: 0);
        foreach (string name in names)
        {
            string lower = name.ToLowerInvariant();
            // Of equally similar names, the name with the longest common beginning wins.
            var score = (GetDistance(misspelt, lower), -misspelt.Zip(lower).TakeWhile(pair => pair.First == pair.Second).Count());
            if (score.CompareTo(bestScore) >= 0) continue;
            bestScore = score;
            best = name;
        }
        return best;
    }

    /// <summary>Returns the Levenshtein distance: how many characters have to be added, removed or changed.</summary>
    static int GetDistance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int changed = diagonal + (a[i - 1] == b[j - 1] ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(changed, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }
}
