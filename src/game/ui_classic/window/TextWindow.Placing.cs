namespace Clv;

// Position of the window. Its node is at the tip of the arrow.
public partial class TextWindow
{
    /// <summary>Sizes in pixels.</summary>
    readonly struct Dimensions(TextArea area, int columns, Vector2 view)
    {
        /// <summary>Height of the arrow.</summary>
        public readonly float arrow = (int)area.glyph.X * 1.5f;
        /// <summary>Half the width of the window.</summary>
        public readonly float half = area.glyph.X * (columns + padding) / 2;
        public readonly float text = area.size.Y * view.Y;
        public readonly float height = area.size.Y * view.Y + 2 * area.glyph.Y;
        /// <summary>Maximum distance of the arrow from the middle.</summary>
        public float Reach => MathF.Max(half - 2 * arrow, 0);
    }

    /// <summary>Whether the window has a target. Still true if the target disappears during a conversation, so that the window stays where it was.</summary>
    bool Follows => _track != null;

    void Place(in Dimensions box)
    {
        if (IsLookingForRoom) KeepRoom(box);
        if (continuous && frame.Exists()) rect = frame.GetViewportRect();
        var (at, subject) = Anchor(box);
        if ((locking & Locking.Vertical) != 0) at.Y = baseline;
        if ((locking & Locking.Horizontal) != 0) at.X = 0.5f;

        float behind = margin + box.height + box.arrow;
        bool above = plc == Placement.Above;
        at = new Vector2(Within(at.X * view.X, box.half + margin, view.X - margin - box.half),
            Within(at.Y * view.Y, above ? margin : behind, view.Y - (above ? behind : margin))) * frag;

        // Window and text are both aligned to whole pixels.
        node.Position = new Vector3(Quantize(at, false), depth);
        Point(box, TabPositioner.Around(at * view + new Vector2(0, (box.arrow + box.height / 2) * Sign), new Vector2(2 * box.half, box.height)), subject.ToScreen());

        float text = above ? box.arrow + area.glyph.Y : -(box.text + box.arrow + area.glyph.Y);
        area.node.LocalPosition = new Vector3(MathF.Floor(-area.glyph.X * _width / 2) * frag.X, MathF.Floor(text) * frag.Y, -0.01f);
    }

    /// <summary>Returns the desired position of the arrow's tip, and the area to point at. Also chooses the side.</summary>
    (Vector2 at, Rect subject) Anchor(in Dimensions box)
    {
        var before = plc;
        plc = placement;
        if (IsLookingForRoom)
        {
            plc = found.side;
            var tip = found.top - new Vector2(0, plc == Placement.Above ? (box.height + box.arrow) * frag.Y : 0);
            return (tip, Follows ? frame.OrNull()?.GetViewportRect() ?? rect : new Rect(tip.X, tip.Y - Sign * epsilon, 0, 0));
        }
        if (Follows)
        {
            if (plc == Placement.Auto) plc = RoomierSide(before);
            // If the camera comes closer, the window makes room for the target, which also stays within reach of the arrow.
            var now = frame.OrNull()?.GetViewportRect() ?? rect;
            float y = plc == Placement.Above ? MathF.Max(rect.Top, now.Top) + margin * frag.Y : MathF.Min(rect.Y, now.Y) - margin * frag.Y;
            float x = now.Center.X + Math.Clamp(rect.Center.X - now.Center.X, -box.Reach * frag.X, box.Reach * frag.X);
            return (new Vector2(x, y), now);
        }
        var at = position.X < 0 ? new Vector2(0.5f, baseline - (arrow ? box.arrow * frag.Y : 0)) : position;
        if (plc == Placement.Auto) plc = at.Y > baseline ? Placement.Below : Placement.Above;
        return (at, new Rect(at.X, at.Y - Sign * epsilon, 0, 0));
    }

    /// <summary>If both sides have nearly the same room, the window stays: it would jump with every step of its target.</summary>
    Placement RoomierSide(Placement before)
    {
        float more = 1 - rect.Top - rect.Y;
        if (before != Placement.Auto && MathF.Abs(more) < margin * frag.Y) return before;
        return more > 0 ? Placement.Above : Placement.Below;
    }

    /// <summary>A window that is too large for the screen is centred.</summary>
    static float Within(float value, float low, float high) => low > high ? (low + high) / 2 : Math.Clamp(value, low, high);
}
