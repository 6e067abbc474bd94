using System.Numerics;

namespace Engine;

/// <summary>Fades, hides from the pointer or disables all below it.</summary>
public class CanvasGroup : Component
{
    public float alpha = 1;
    public bool blocksHits = true;
    public bool interactable = true;
    public bool ignoresParents;

    /// <summary>Whether everything above a node lets it be used.</summary>
    public static bool Allows(Node node)
    {
        for (var at = node; at != null; at = at.Parent)
            if (at.Get<CanvasGroup>() is { IsActiveAndEnabled: true } group)
            {
                if (!group.interactable) return false;
                if (group.ignoresParents) return true;
            }
        return true;
    }
}

/// <summary>Cuts off what its children draw outside of its rectangle.</summary>
public class Clipping : Component
{
    /// <summary>Left, bottom, right, top: positive moves the edge inwards.</summary>
    public Vector4 padding;

    /// <summary>What stays to be seen, in canvas units.</summary>
    public Rect Area
    {
        get
        {
            var box = Get<Rectangle>()?.WorldBox ?? default;
            return new Rect(box.X + padding.X, box.Y + padding.Y, box.Width - padding.X - padding.Z, box.Height - padding.Y - padding.W);
        }
    }
}
