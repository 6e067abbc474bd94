using Clv;

namespace Ziruvodo;

/// <summary>Where everybody asks for the documents viewer.</summary>
public static class ZiruvodoUtility
{
    /// <summary>Shows every document and every note, whatever the story says.</summary>
    public static bool debug;
    public static readonly Noise1 noise = new(1024, new Random(1));
    static IZiruvodoViewer _viewer;

    /// <summary>The one of the running scene, made when somebody first asks.</summary>
    public static IZiruvodoViewer viewer
    {
        get
        {
            if (_viewer.Exists()) return _viewer;
            var made = UIManager.main.MakeStyled("_Ziruvodo");
            if (made != null) made.name = "_Ziruvodo";
            return _viewer = made?.Get<IZiruvodoViewer>();
        }
    }

    /// <summary>Nobody reads while scripts have the input, while a pinch holds the picture, or while somebody talks.</summary>
    public static bool isViewable => InputManager.main.OrNull()?.locked != true && !Zoom.inLockedMode && !Layer.IsPresent(Layer.Dialog)
        && GameStateManager.main.OrNull()?.enableZiruvodo == true;

    public static bool isOpened => _viewer.Exists() && _viewer.isOpened;

    /// <summary>In the text's own frame, away from canvases.</summary>
    public static float CalculateLineHeight(SdfText text) => TextMeshUtility.CalculateLineHeight(text.font, text.size) / 10;

    /// <summary>The same for the same seed, from 0 up to 1, as long as the game runs.</summary>
    public static float GetNoiseValue(float seed, int offset) => noise.Sample(offset + (int)(seed * noise.size));
}
