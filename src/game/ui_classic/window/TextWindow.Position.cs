namespace Clv;

// Position of the window. Its node is at the tip of the arrow.
public partial class TextWindow
{
    /// <summary>Sizes in pixels.</summary>
    readonly struct Dimensions(TextArea area, int columns, Vector2 view)
    {
        /// <summary>Height of the arrow.</summary>
        public readonly float ArrowSize = (int)area.glyph.X * 1.5f;
        /// <summary>Half the width of the window.</summary>
        public readonly float HalfWidth = area.glyph.X * (columns + padding) / 2;
        public readonly float TextHeight = area.size.Y * view.Y;
        public readonly float WindowHeight = area.size.Y * view.Y + 2 * area.glyph.Y;
        /// <summary>Maximum distance of the arrow from the middle.</summary>
        public float MaxTipOffset => MathF.Max(HalfWidth - 2 * ArrowSize, 0);
    }

    /// <summary>Whether the window has a target. Still true if the target disappears during a conversation, so that the window stays where it was.</summary>
    bool IsFollowing => _track != null;

    void UpdatePosition(in Dimensions box)
    {
        if (IsAutoPlaced) UpdateAutoPlacement(box);
        if (continuous && frame.Exists()) rect = frame.GetViewportRect();
        var (anchor, subject) = FindAnchor(box);
        if ((locking & Locking.Vertical) != 0) anchor.Y = baseline;
        if ((locking & Locking.Horizontal) != 0) anchor.X = 0.5f;

        float farMargin = margin + box.WindowHeight + box.ArrowSize;
        bool isAbove = plc == Placement.Above;
        anchor = new Vector2(ClampOrCentre(anchor.X * view.X, box.HalfWidth + margin, view.X - margin - box.HalfWidth),
            ClampOrCentre(anchor.Y * view.Y, isAbove ? margin : farMargin, view.Y - (isAbove ? farMargin : margin))) * frag;

        // Window and text are both aligned to whole pixels.
        node.Position = new Vector3(Quantize(anchor, false), depth);
        UpdateArrow(box, TabPositioner.CreateCentredRect(anchor * view + new Vector2(0, (box.ArrowSize + box.WindowHeight / 2) * VerticalSign), new Vector2(2 * box.HalfWidth, box.WindowHeight)), subject.ToScreen());

        float text = isAbove ? box.ArrowSize + area.glyph.Y : -(box.TextHeight + box.ArrowSize + area.glyph.Y);
        area.node.LocalPosition = new Vector3(MathF.Floor(-area.glyph.X * _width / 2) * frag.X, MathF.Floor(text) * frag.Y, -0.01f);
    }

    /// <summary>Returns the desired position of the arrow's tip, and the area to point at. Also chooses the side.</summary>
    (Vector2 anchor, Rect subject) FindAnchor(in Dimensions box)
    {
        var previousSide = plc;
        plc = placement;
        if (IsAutoPlaced)
        {
            plc = chosenPosition.side;
            var tip = chosenPosition.top - new Vector2(0, plc == Placement.Above ? (box.WindowHeight + box.ArrowSize) * frag.Y : 0);
            return (tip, IsFollowing ? frame.OrNull()?.GetViewportRect() ?? rect : new Rect(tip.X, tip.Y - VerticalSign * epsilon, 0, 0));
        }
        if (IsFollowing)
        {
            if (plc == Placement.Auto) plc = ChooseRoomierSide(previousSide);
            // If the camera comes closer, the window makes room for the target, which also stays within reach of the arrow.
            var currentRect = frame.OrNull()?.GetViewportRect() ?? rect;
            float y = plc == Placement.Above ? MathF.Max(rect.Top, currentRect.Top) + margin * frag.Y : MathF.Min(rect.Y, currentRect.Y) - margin * frag.Y;
            float x = currentRect.Centre.X + Math.Clamp(rect.Centre.X - currentRect.Centre.X, -box.MaxTipOffset * frag.X, box.MaxTipOffset * frag.X);
            return (new Vector2(x, y), currentRect);
        }
        var anchor = position.X < 0 ? new Vector2(0.5f, baseline - (arrow ? box.ArrowSize * frag.Y : 0)) : position;
        if (plc == Placement.Auto) plc = anchor.Y > baseline ? Placement.Below : Placement.Above;
        return (anchor, new Rect(anchor.X, anchor.Y - VerticalSign * epsilon, 0, 0));
    }

    /// <summary>If both sides have nearly the same room, the window stays: it would jump with every step of its target.</summary>
    Placement ChooseRoomierSide(Placement previousSide)
    {
        float extraRoomAbove = 1 - rect.Top - rect.Y;
        if (previousSide != Placement.Auto && MathF.Abs(extraRoomAbove) < margin * frag.Y) return previousSide;
        return extraRoomAbove > 0 ? Placement.Above : Placement.Below;
    }

    /// <summary>A window that is too large for the screen is centred.</summary>
    static float ClampOrCentre(float value, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(value, low, high);
}
