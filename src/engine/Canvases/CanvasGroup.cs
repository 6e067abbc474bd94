using System.Numerics;

namespace Engine;

/// <summary>Fades its node and all nodes below, hides them from the pointer, or disables them.</summary>
public class CanvasGroup : Component
{
    public float alpha = 1;
    public bool blocksHits = true;
    public bool interactable = true;
    public bool ignoresParents;

    /// <summary>Whether the groups of a node and its parents allow interaction.</summary>
    public static bool AllowsInput(Node node)
    {
        for (var ancestor = node; ancestor != null; ancestor = ancestor.Parent)
            if (ancestor.Get<CanvasGroup>() is { IsActiveAndEnabled: true } group)
            {
                if (!group.interactable) return false;
                if (group.ignoresParents) return true;
            }
        return true;
    }
}

/// <summary>Clips the renderers of its node, and of all nodes below, to its rectangle.</summary>
public class Clipping : Component
{
    /// <summary>Left, bottom, right, top. Positive values move the edge inwards.</summary>
    public Vector4 padding;

    /// <summary>The visible area, in canvas units.</summary>
    public Rect Area
    {
        get
        {
            var box = Get<Rectangle>()?.WorldBox ?? default;
            return new Rect(box.X + padding.X, box.Y + padding.Y, box.Width - padding.X - padding.Z, box.Height - padding.Y - padding.W);
        }
    }
}
