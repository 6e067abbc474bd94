using Clv;

namespace Ziruvodo;

/// <summary>Gives access to the documents viewer of the current style.</summary>
public static class ZiruvodoUtility
{
    /// <summary>Whether all documents and notes are shown, whatever the story's variables are.</summary>
    public static bool debug;
    public static readonly Noise1 noise = new(1024, new Random(1));
    static IZiruvodoViewer _viewer;

    /// <summary>The viewer of the current scene, created on first use.</summary>
    public static IZiruvodoViewer viewer
    {
        get
        {
            if (_viewer.Exists()) return _viewer;
            var instance = UIManager.main.CreateStyled("_Ziruvodo");
            if (instance != null) instance.name = "_Ziruvodo";
            return _viewer = instance?.Get<IZiruvodoViewer>();
        }
    }

    /// <summary>Whether the player may open the documents: only in scenes that enable them, and not while the input is locked, the screen stays magnified, or a conversation is open.</summary>
    public static bool isViewable => InputManager.main.OrNull()?.locked != true && !Zoom.inLockedMode && !Layer.IsPresent(Layer.Dialog)
        && GameStateManager.main.OrNull()?.enableZiruvodo == true;

    public static bool isOpened => _viewer.Exists() && _viewer.isOpened;

    /// <summary>Returns the line height in units of the text's node. Only for texts outside canvases.</summary>
    public static float CalculateLineHeight(SdfText text) => TextMeshUtility.CalculateLineHeight(text.font, text.size) / 10;

    /// <summary>Returns a random value from 0 to 1, which is always the same for the same arguments.</summary>
    public static float GetNoiseValue(float seed, int offset) => noise.Sample(offset + (int)(seed * noise.size));
}
