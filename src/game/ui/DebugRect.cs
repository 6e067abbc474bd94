/*
 * Draws a labelled frame on a debug canvas, to show where a rectangle lies. DebugUtility creates
 * it from a template, and a caller then copies a reference rectangle or a plain Rect into it. Both
 * ways end in UpdateInfo, which places the origin marker, rewrites the label and reveals a frame
 * that is still hidden.
 */
using System.Globalization;

namespace Clv.UI;

/// <summary>Debug outline of a rectangle, labelled with its position and size.</summary>
public class DebugRect : Behaviour
{
    CanvasGroup canvasGroup;
    Rectangle rectTransform, infoTransform, originTransform;
    SdfText infoText, originText;
    Image[] outline;
    string _message;
    Colour _color = Colour.White;
    bool _visible = true;

    protected override void Create()
    {
        canvasGroup = Get<CanvasGroup>();
        // Sets the alpha directly and leaves _visible true, so that the first UpdateInfo can
        // reveal the frame.
        canvasGroup.alpha = 0;
        rectTransform = Get<Rectangle>();
        infoText = Find("Info").Get<SdfText>();
        infoTransform = infoText.Get<Rectangle>();
        originText = Find("Origin").Get<SdfText>();
        originTransform = originText.Get<Rectangle>();
        outline = [.. Find("Outline").GetAllInChildren<Image>()];
    }

    /// <summary>Whether the outline is shown. A new outline stays hidden until it gets a position, a size or a message.</summary>
    public bool visible
    {
        get => _visible;
        set
        {
            _visible = value;
            // Only the opacity changes, so the label is still updated while the frame is hidden.
            canvasGroup.alpha = value ? 1 : 0;
        }
    }

    public bool showInfo { get => infoText.enabled; set => infoText.enabled = value; }

    public Colour color
    {
        get => _color;
        set
        {
            // Label, origin text and the edges of the outline share one colour.
            _color = infoText.colour = originText.colour = value;
            foreach (var edge in outline) edge.colour = value;
        }
    }

    /// <summary>Additional line below position and size.</summary>
    public string message
    {
        get => _message;
        set
        {
            _message = value;
            UpdateInfo();
        }
    }

    void OnRectangleChanged()
    {
        // The size can change before Create has found the label, and UpdateInfo would then fail.
        if (infoText != null) UpdateInfo();
    }

    void UpdateInfo()
    {
        if (visible) canvasGroup.alpha = 1;
        var size = rectTransform.Size;
        // Puts the marker on the pivot, with half a unit of overhang at the edges. For a size of
        // 100x50, pivot (0.5, 0.5) gives (50, 25), pivot (0, 0) gives (-0.5, -0.5) and pivot (1,
        // 1) gives (100.5, 50.5). A pivot outside the rectangle is clamped to its edge.
        originTransform.anchoredPosition = (size + Vector2.One) * Vector2.Clamp(rectTransform.pivot, Vector2.Zero, Vector2.One) - new Vector2(0.5f);
        var position = new Vector2(node.LocalPosition.X, node.LocalPosition.Y);
        // Shares of the canvas: a width of 480 on a canvas 1920 wide is shown as 0.25.
        var (normalizedPosition, normalizedSize) = (position / Canvas.Size, size / Canvas.Size);
        // The invariant culture keeps the decimal point, since a decimal comma would be confused
        // with the separators.
        string info = string.Format(CultureInfo.InvariantCulture, "X,Y: {0:0.##},{1:0.##} ({2:0.##},{3:0.##}) WxH: {4:0.##}x{5:0.##} ({6:0.##}x{7:0.##}) {8}",
            position.X, position.Y, normalizedPosition.X, normalizedPosition.Y, size.X, size.Y, normalizedSize.X, normalizedSize.Y, name);
        infoText.text = string.IsNullOrEmpty(message) ? info : info + "\n" + message;
        // Measured after the text is set, so that the box fits the new label.
        infoTransform.SetSize(infoText.GetPreferredSize());
    }

    /// <summary>
    /// Copies local values, which are relative to the parent. The outline covers the reference only
    /// if both parents are placed alike.
    /// </summary>
    public void UpdateFromReference(Rectangle reference)
    {
        rectTransform.pivot = reference.pivot;
        rectTransform.anchorMin = reference.anchorMin;
        rectTransform.anchorMax = reference.anchorMax;
        rectTransform.sizeDelta = reference.sizeDelta;
        node.LocalPosition = reference.node.LocalPosition;
        node.LocalRotation = reference.node.LocalRotation;
        node.LocalScale = reference.node.LocalScale;
        UpdateInfo();
    }

    /// <summary>
    /// With both anchors at one point, sizeDelta is the full size, and with a central pivot the
    /// position is the centre of the rectangle. Rotation and scale are reset because an earlier
    /// reference may have left its own.
    /// </summary>
    public void UpdateFromReference(Rect rect)
    {
        rectTransform.pivot = rectTransform.anchorMin = rectTransform.anchorMax = new Vector2(0.5f);
        rectTransform.sizeDelta = rect.Size;
        node.LocalRotation = Quaternion.Identity;
        node.LocalScale = Vector3.One;
        node.LocalPosition = new Vector3(rect.Centre, 0);
        UpdateInfo();
    }
}

public static class DebugUtility
{
    const int AboveAllLayers = 1000;

    public static Canvas GetDebugCanvas() => LayerUtility.GetCanvas("_Canvas_Debug", AboveAllLayers);

    /// <summary>
    /// The canvas needs a child "Region", which becomes the parent. Without a name, the instance is
    /// called after its template.
    /// </summary>
    public static Node InstantiateOnDebugCanvas(string template, string name = null)
    {
        var instance = Templates.Create(template, GetDebugCanvas().node.Find("Region"));
        instance.name = name ?? template;
        return instance;
    }

    /// <summary>
    /// The template must carry a DebugRect component, because callers receive it directly.
    /// </summary>
    public static DebugRect InstantiateDebugRect(string name) => InstantiateOnDebugCanvas("DebugRect", name).Get<DebugRect>();
}
