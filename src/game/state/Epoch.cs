/*
 * Names the interface styles and turns stored text back into one, with Modern for unknown text.
 */
namespace Clv;

/// <summary>The style of the interface.</summary>
public enum Epoch { Modern, Classic, Retro }

public static class EpochUtility
{
    public static Epoch FromString(string text) => text switch
    {
        "Classic" => Epoch.Classic,
        "Retro" => Epoch.Retro,
        _ => Epoch.Modern,
    };
}
