namespace Clv;

/// <summary>People who are only mentioned.</summary>
static class RandomNames
{
    public static readonly string[] all = [""];
}
