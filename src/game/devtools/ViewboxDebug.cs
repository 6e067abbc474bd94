namespace Clv;

/// <summary>Shows in the lower right corner the whole image, the part that each frame of the viewbox leaves of it, and the visible part in white.</summary>
[Order(1000)]
public class ViewboxDebug : VexelBehavior
{
    const float debugScale = 0.1f, debugPadding = 6, margin = 32;

    public Viewbox viewbox;
    readonly List<DebugRect> rects = [];

    public static ViewboxDebug Of(Viewbox viewbox) =>
        (ViewboxDebug)new Node($"_Viewbox_{viewbox.name}Debug", DebugUtility.GetDebugCanvas().node.Find("Region")).Add(new ViewboxDebug { viewbox = viewbox });

    protected override void LateUpdate()
    {
        if (!viewbox.Exists()) return;
        Place(0, ColorTheme.tertiary, null);
        for (int i = 0; i < viewbox.Stack.Count; i++) Place(i + 1, viewbox.Stack[i].color, viewbox.Stack[i]);
        Place(viewbox.Stack.Count + 1, Colour.White, viewbox.Stack.LastOrDefault());
    }

    /// <summary>Each rectangle is drawn a little outside the one before, so that none hides another.</summary>
    void Place(int index, Colour colour, ViewboxTransform frame)
    {
        if (index == rects.Count)
        {
            var made = DebugUtility.InstantiateDebugRect("Frame" + index);
            made.node.SetParent(node, false);
            made.showInfo = false;
            rects.Add(made);
        }
        Vector2 middle = Seen(default), right = Seen(new Vector2(viewbox.aspect, 0)) - middle, up = Seen(Vector2.UnitY) - middle;
        float unit = debugScale * Canvas.Height, pad = 2 * index * debugPadding;
        var corner = new Vector2(Canvas.Width - unit * viewbox.aspect - margin, unit + margin);
        var rect = rects[index];
        rect.color = colour;
        var place = rect.Get<Rectangle>();
        place.anchorMin = place.anchorMax = Vector2.Zero;
        place.sizeDelta = 2 * unit * new Vector2(right.Length(), up.Length()) + new Vector2(pad);
        place.anchoredPosition = corner + unit * middle;
        rect.node.LocalEuler = new Vector3(0, 0, MathF.Atan2(right.Y, right.X) * Rotations.ToDegrees);

        Vector2 Seen(Vector2 p) => frame == null ? p : frame.LocalToWorldPoint(p - frame.pivot);
    }
}
