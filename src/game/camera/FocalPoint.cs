namespace Clv;

/// <summary>The area that a window leaves visible: a fixed part of the screen, or an object in the scene.</summary>
public class FocalPoint
{
    const string Tag = "FocalPoint";

    /// <summary>Centre of the fixed area, which is used without a target. From -1 to 1 vertically.</summary>
    public Vector2 position;
    /// <summary>Size of the fixed area, in screen heights.</summary>
    public Vector2 size;
    public Node target;
    /// <summary>Stays visible together with the target, as long as its centre is on the screen.</summary>
    public Node alsoInView;
    /// <summary>Free space around the target, in screen heights.</summary>
    public Vector2 targetPadding;
    public bool useFallbacks = true;
    /// <summary>Used without a target: the first of these nodes that has a <see cref="Frame"/> or contains a node tagged "FocalPoint".</summary>
    public List<Node> fallbacks = [];

    public Node selectedTarget, fallbackTarget;
    public Frame targetFrame;
    public Rect targetRect;
    public bool reloadTarget = true;
    Node lastSelectedTarget;

    public bool usingTarget => selectedTarget.Exists();

    static float Aspect => Devices.Display.Width / (float)Devices.Display.Height;

    public void MarkTargetDirty() => reloadTarget = true;

    public void Update()
    {
        if (reloadTarget) Reload();
        if (!usingTarget) return;
        targetRect = Zoom.GetUnzoomedRect(targetFrame.GetViewportRect());
        if (!alsoInView.Exists()) return;
        var other = Zoom.GetUnzoomedRect(Frame.GetOrCreate(alsoInView).GetViewportRect());
        if (new Rect(0, 0, 1, 1).Contains(other.Centre)) targetRect = Frame.Union(targetRect, other);
    }

    void Reload()
    {
        reloadTarget = false;
        if (useFallbacks) FindFallbackTarget();
        selectedTarget = target.OrNull() ?? fallbackTarget.OrNull();
        if (selectedTarget != null && selectedTarget != lastSelectedTarget) targetFrame = Frame.GetOrCreate(selectedTarget);
        lastSelectedTarget = selectedTarget;
    }

    public Node FindFallbackTarget()
    {
        foreach (var candidate in fallbacks)
        {
            if (!candidate.Exists()) continue;
            var found = candidate.Get<Frame>() != null ? candidate : TransformUtils.FirstOrDefault(candidate, n => n.tag == Tag);
            if (found != null) return fallbackTarget = found;
        }
        return null;
    }

    /// <summary>In viewport coordinates, from 0 to 1.</summary>
    public Rect GetViewportRect()
    {
        if (usingTarget)
        {
            Update();
            var padding = new Vector2(targetPadding.X / Aspect, targetPadding.Y);
            return Rect.Between(targetRect.Min - padding, targetRect.Max + padding);
        }
        var viewportCentre = ViewboxUtility.ToViewportCoords(position);
        var halfSize = new Vector2(size.X / Aspect, size.Y) / 2;
        return Rect.Between(viewportCentre - halfSize, viewportCentre + halfSize);
    }

    public Rect GetCanvasRect() => Frame.ToCanvas(GetViewportRect());

    /// <summary>Relative to the centre of the screen, from -1 to 1.</summary>
    public Vector2 GetViewportDirection(Vector2 bias) => GetViewportRect().Centre * 2 - Vector2.One + bias;

    public bool IsIdentity() => position == default && size == default && !target.Exists();

    public FocalPoint Copy() => new()
    {
        position = position,
        size = size,
        target = target,
        alsoInView = alsoInView,
        targetPadding = targetPadding,
        targetFrame = targetFrame,
        targetRect = targetRect,
        selectedTarget = selectedTarget,
        fallbackTarget = fallbackTarget,
        reloadTarget = reloadTarget,
        fallbacks = [.. fallbacks],
    };
}
