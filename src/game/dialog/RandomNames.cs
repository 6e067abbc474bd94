namespace Clv;

/// <summary>Names of people who are only mentioned, one per line in content/RandomNames.txt.</summary>
static class RandomNames
{
    static string[] names;
    public static string[] All => names ??= Resources.Find<TextAsset>("RandomNames").Text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
}
