using System.Globalization;

namespace Clv;

/// <summary>The game's name, its first scene, and what has to run before any scene.</summary>
public static class Game
{
    public const string Title = "Corvane Lane Vexel";
    public const string FirstScene = "DuvavurozeVavu";

    public static void Prepare()
    {
        // Numbers in the game's files are written the same way in every country.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        TypeRegistry.Register(typeof(Game).Assembly);
        CanvasEvents.IsCovered = RaycastUtility.IsCanvasCovered;
    }
}
