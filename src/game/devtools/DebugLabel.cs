namespace Clv;

/// <summary>A text at the position of its node, shown together with the debug overlay.</summary>
public class DebugLabel : VexelBehavior
{
    const float TextSize = 18;

    static Node root;

    public string text = "";
    public AlignVertical anchor = AlignVertical.Middle;
    public Align alignment = Align.Center;
    SdfText shown;

    protected override void Start()
    {
        if (!DebugManager.Debug)
        {
            node.Active = false;
            return;
        }
        if (!root.Exists()) root = new Node("_DebugLabels", DebugUtility.GetDebugCanvas().node.Find("Region"));
        var made = new Node(name, root);
        made.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.Zero, sizeDelta = Vector2.Zero });
        made.Add(shown = new SdfText { size = TextSize, wraps = false });
    }

    protected override void LateUpdate()
    {
        if (!shown.Exists()) return;
        var at = Camera.Main?.WorldToViewport(node.Position) ?? default;
        shown.enabled = DebugManager.Debug && DebugInfo.visible && at is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
        if (!shown.enabled) return;
        (shown.text, shown.alignVertical, shown.align) = (text, anchor, alignment);
        shown.node.Get<Rectangle>().anchoredPosition = new Vector2(at.X, at.Y) * Canvas.Size;
    }

    protected override void OnDestroyed() => shown.OrNull()?.node.Destroy();
}
