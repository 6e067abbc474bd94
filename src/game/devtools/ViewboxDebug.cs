namespace Clv;

/// <summary>Shows how the image is cropped, as rectangles in the lower right corner: the full image, what each transform of the viewbox leaves of it, and the visible part in white.</summary>
[Order(1000)]
public class ViewboxDebug : VexelBehavior
{
    const float debugScale = 0.1f, debugPadding = 6, Margin = 32;

    public Viewbox viewbox;
    readonly List<DebugRect> rects = [];

    public static ViewboxDebug CreateFor(Viewbox viewbox) =>
        (ViewboxDebug)new Node($"_Viewbox_{viewbox.name}Debug", DebugUtility.GetDebugCanvas().node.Find("Region")).Add(new ViewboxDebug { viewbox = viewbox });

    protected override void LateUpdate()
    {
        if (!viewbox.Exists()) return;
        DrawTransform(0, ColorTheme.tertiary, null);
        for (int i = 0; i < viewbox.Stack.Count; i++) DrawTransform(i + 1, viewbox.Stack[i].color, viewbox.Stack[i]);
        DrawTransform(viewbox.Stack.Count + 1, Colour.White, viewbox.Stack.LastOrDefault());
    }

    /// <summary>Each rectangle has a wider margin than the one before, so that equal ones do not hide each other.</summary>
    void DrawTransform(int index, Colour colour, ViewboxTransform transform)
    {
        if (index == rects.Count)
        {
            var debugRect = DebugUtility.InstantiateDebugRect("Frame" + index);
            debugRect.node.SetParent(node, false);
            debugRect.showInfo = false;
            rects.Add(debugRect);
        }
        Vector2 centre = ApplyTransform(default), right = ApplyTransform(new Vector2(viewbox.aspect, 0)) - centre, up = ApplyTransform(Vector2.UnitY) - centre;
        float unit = debugScale * Canvas.Height, padding = 2 * index * debugPadding;
        var corner = new Vector2(Canvas.Width - unit * viewbox.aspect - Margin, unit + Margin);
        var rect = rects[index];
        rect.color = colour;
        var rectangle = rect.Get<Rectangle>();
        rectangle.anchorMin = rectangle.anchorMax = Vector2.Zero;
        rectangle.sizeDelta = 2 * unit * new Vector2(right.Length(), up.Length()) + new Vector2(padding);
        rectangle.anchoredPosition = corner + unit * centre;
        rect.node.LocalEuler = new Vector3(0, 0, MathF.Atan2(right.Y, right.X) * Rotations.ToDegrees);

        Vector2 ApplyTransform(Vector2 p) => transform == null ? p : transform.LocalToWorldPoint(p - transform.pivot);
    }
}
