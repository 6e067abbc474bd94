/*
 * Shows a text on the debug canvas that follows a node in the world. Start creates the text below
 * a root shared by all labels, and LateUpdate projects the node's position onto the canvas and
 * copies the public fields, so they can be changed at any time. The text is not a child of the
 * node it follows, which is why OnDestroyed has to remove it.
 */
namespace Clv;

/// <summary>A text at the position of its node, shown together with the debug overlay. Without debug mode, the whole node is deactivated.</summary>
public class DebugLabel : VexelBehavior
{
    const float TextSize = 18;

    static Node root;

    public string text = "";
    public AlignVertical anchor = AlignVertical.Middle;
    public Align alignment = Align.Center;
    SdfText textMesh;

    protected override void Start()
    {
        if (!DebugManager.Debug)
        {
            node.IsActive = false;
            return;
        }
        // The root is static and may have been destroyed along with its canvas, so it is checked
        // and not just compared with null.
        if (!root.Exists()) root = new Node("_DebugLabels", DebugUtility.GetDebugCanvas().node.Find("Region"));
        var labelNode = new Node(name, root);
        labelNode.Add(new Rectangle { anchorMin = Vector2.Zero, anchorMax = Vector2.Zero, sizeDelta = Vector2.Zero });
        labelNode.Add(textMesh = new SdfText { size = TextSize, wraps = false });
    }

    protected override void LateUpdate()
    {
        if (!textMesh.Exists()) return;
        // Without a camera, the position is zero. That fails the test for X > 0 below and hides
        // the label.
        var viewportPosition = Camera.Main?.WorldToViewport(node.Position) ?? default;
        textMesh.enabled = DebugManager.Debug && DebugInfo.visible && viewportPosition is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
        if (!textMesh.enabled) return;
        (textMesh.text, textMesh.alignVertical, textMesh.align) = (text, anchor, alignment);
        // Viewport coordinates run from 0 to 1 from the lower left corner, where the text is
        // anchored. On a canvas of 1600 x 900, (0.5, 0.5) becomes (800, 450).
        textMesh.node.Get<Rectangle>().anchoredPosition = new Vector2(viewportPosition.X, viewportPosition.Y) * Canvas.Size;
    }

    protected override void OnDestroyed() => textMesh.OrNull()?.node.Destroy();
}
