using System.Globalization;

namespace Clv;

/// <summary>What the window, the walks and the tests call before the first scene.</summary>
public static class Game
{
    public const string Title = "Corvane Lane Vexel";
    public const string FirstScene = "DuvavurozeVavu";

    public static void Prepare()
    {
        // What is read and written here are our own files, the same in every country.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        TypeRegistry.Register(typeof(Game).Assembly);
        CanvasEvents.IsCovered = RaycastUtility.CoversCanvases;
    }
}
