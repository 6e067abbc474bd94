namespace Clv;

/// <summary>People who are only mentioned, one a line in content/RandomNames.txt.</summary>
static class RandomNames
{
    static string[] names;
    public static string[] all => names ??= Resources.Find<TextAsset>("RandomNames").text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
}
