using System.Numerics;

namespace Engine;

/// <summary>Lays out its node as a rectangle on a canvas. Anchors are fractions of the parent's rectangle. The node's position is that of the pivot, and follows when the parent changes its size.</summary>
public class Rectangle : Component
{
    Vector2 anchorLow = new(0.5f), anchorHigh = new(0.5f), pivotFraction = new(0.5f), extraSize = new(100), size;
    /// <summary>The anchor point, in the parent's frame. <see cref="anchoredPosition"/> is the offset from it to the pivot.</summary>
    Vector2 anchorPoint;
    Vector2? requestedPosition;
    Node knownParent;
    bool isLaidOut;

    public Vector2 anchorMin { get => anchorLow; set => ChangeLayout(ref anchorLow, value); }
    public Vector2 anchorMax { get => anchorHigh; set => ChangeLayout(ref anchorHigh, value); }
    public Vector2 pivot { get => pivotFraction; set => ChangeLayout(ref pivotFraction, value); }
    /// <summary>Size in addition to the distance between the anchors.</summary>
    public Vector2 sizeDelta { get => extraSize; set => ChangeLayout(ref extraSize, value); }

    /// <summary>Position of the pivot, relative to the same point of the rectangle between the anchors.</summary>
    public Vector2 anchoredPosition
    {
        get
        {
            if (node == null) return requestedPosition ?? default;
            EnsureLayout();
            return new Vector2(node.LocalPosition.X, node.LocalPosition.Y) - anchorPoint;
        }
        set
        {
            requestedPosition = value;
            if (node == null) return;
            EnsureLayout();
            MoveTo(anchorPoint + value);
        }
    }

    /// <summary>The rectangle in the node's frame, with the pivot at the origin.</summary>
    public Rect Rect
    {
        get
        {
            EnsureLayout();
            var corner = -pivotFraction * size;
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    public Vector2 Size
    {
        get
        {
            EnsureLayout();
            return size;
        }
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public Vector3[] WorldCorners
    {
        get
        {
            var r = Rect;
            return [node.PointToWorld(new(r.X, r.Y, 0)), node.PointToWorld(new(r.X, r.Top, 0)), node.PointToWorld(new(r.Right, r.Top, 0)), node.PointToWorld(new(r.Right, r.Y, 0))];
        }
    }

    /// <summary>The axis-aligned box around the rectangle, in canvas units.</summary>
    public Rect WorldBox
    {
        get
        {
            var r = Rect;
            var box = new Bounds(new Vector3(r.Centre, 0), new Vector3(r.Size, 0)).Transformed(node.ToWorld);
            return new Rect(box.Min.X, box.Min.Y, box.Size.X, box.Size.Y);
        }
    }

    public void SetSize(Vector2 newSize) => sizeDelta = newSize - (anchorHigh - anchorLow) * GetParentArea(node?.Parent).Size;

    /// <summary>Makes the rectangle fill its parent.</summary>
    public void Stretch()
    {
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = Vector2.Zero;
        anchoredPosition = Vector2.Zero;
    }

    /// <summary>Margins are left, bottom, right, top. Positive values make the area smaller.</summary>
    public bool Contains(Vector2 canvasPoint, Vector4 margin = default)
    {
        var local = node.PointToLocal(new Vector3(canvasPoint, node.Position.Z));
        var r = Rect;
        return local.X >= r.X + margin.X && local.X < r.Right - margin.Z && local.Y >= r.Y + margin.Y && local.Y < r.Top - margin.W;
    }

    // ---- layout

    void ChangeLayout(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        if (node == null)
        {
            field = value;
            return;
        }
        var position = anchoredPosition;
        field = value;
        UpdateLayout();
        MoveTo(anchorPoint + position);
        UpdateChildren(node);
    }

    void UpdateLayout()
    {
        var parent = GetParentArea(node.Parent);
        var span = (anchorHigh - anchorLow) * parent.Size;
        anchorPoint = parent.Min + anchorLow * parent.Size + span * pivotFraction;
        var oldSize = size;
        size = node.Get<Canvas>() == null ? span + extraSize : Canvas.Size;
        if (size != oldSize) node.Send("OnRectangleChanged");
    }

    void MoveTo(Vector2 position) => node.LocalPosition = new Vector3(position, node.LocalPosition.Z);

    /// <summary>Computes the layout on first use, and below a new parent.</summary>
    void EnsureLayout()
    {
        if (isLaidOut && knownParent == node.Parent || node == null) return;
        bool isNew = !isLaidOut;
        isLaidOut = true;
        knownParent = node.Parent;
        UpdateLayout();
        // A position that was set on the node itself is kept.
        if (isNew && (requestedPosition != null || node.LocalPosition == Vector3.Zero) && node.Get<Canvas>() == null) MoveTo(anchorPoint + (requestedPosition ?? default));
    }

    /// <summary>Updates the layout after the parent has changed its size or pivot.</summary>
    void FollowParent()
    {
        if (!isLaidOut)
        {
            EnsureLayout();
            return;
        }
        var (oldAnchorPoint, oldSize) = (anchorPoint, size);
        UpdateLayout();
        if (anchorPoint != oldAnchorPoint) MoveTo(new Vector2(node.LocalPosition.X, node.LocalPosition.Y) + anchorPoint - oldAnchorPoint);
        if (size != oldSize) UpdateChildren(node);
    }

    internal static void UpdateChildren(Node node)
    {
        for (int i = 0; i < node.Children.Count; i++) node.Children[i].Get<Rectangle>()?.FollowParent();
    }

    /// <summary>Returns the area in which a parent lays out its children: its own rectangle, the whole canvas, or an empty one.</summary>
    static Rect GetParentArea(Node parent)
    {
        if (parent == null) return default;
        if (parent.Get<Canvas>() != null) return new Rect(0, 0, Canvas.Width, Canvas.Height);
        return parent.Get<Rectangle>()?.Rect ?? default;
    }

    protected internal override void OnActivated() => EnsureLayout();
}
