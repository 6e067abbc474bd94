namespace Clv.UI.Modern;

public enum DialogWindowPlacement { Auto, Center, Above, Below, Side }

/// <summary>Preferred window layout of a conversation, and what should remain visible beside the window.</summary>
public class DialogWindowOptions
{
    /// <summary>In canvas units. On a narrower canvas, conversations use more of the width.</summary>
    internal const float MinWidth = 1000;
    /// <summary>A target whose direction from the centre points below this counts as low. The direction is shifted down a little; -1 is the lower edge of the screen.</summary>
    const float LowTargetThreshold = -0.25f;

    public bool shiftView = true;
    public FocalPoint focalPoint = new();
    public DialogWindowPlacement regularPlacement, compactPlacement;
    /// <summary>Initial size as a fraction of the available space, up to a maximum. Axes at 0 or below keep the default.</summary>
    public Vector2 normalizedSize = new(-1);
    public WindowLayout regularLayout, compactLayout;
    public ConversationFormat conversationFormat;

    public static DialogWindowOptions GetFormatDefaults(ConversationFormat format) => new() { conversationFormat = format };

    public DialogWindowOptions Copy()
    {
        var copy = (DialogWindowOptions)MemberwiseClone();
        copy.focalPoint = focalPoint.Copy();
        return copy;
    }

    public WindowLayout AsWindowLayout()
    {
        var layout = new WindowLayout();
        focalPoint.Update();
        ApplyToWindowLayout(layout);
        return layout;
    }

    /// <summary>Applies the placement and size or, if there is one, the complete layout.</summary>
    public void ApplyToWindowLayout(WindowLayout layout)
    {
        if ((ModernSettings.useRegularLayout ? regularLayout : compactLayout) is { } complete)
        {
            layout.PopulateFromLayout(complete);
            return;
        }
        var focus = focalPoint.GetViewportDirection(new Vector2(-0.25f, -0.1f));
        layout.normalizedOffset = Vector2.Zero;
        if (ModernSettings.useRegularLayout) ApplyRegular(layout, focus);
        else ApplyCompact(layout, focus);
        if (normalizedSize.X > 0) layout.normalizedSize.X = normalizedSize.X;
        if (normalizedSize.Y > 0) layout.normalizedSize.Y = normalizedSize.Y;
    }

    void ApplyRegular(WindowLayout layout, Vector2 focus)
    {
        layout.isCompact = layout.expandAlongEdge = false;
        layout.useMargin = true;
        layout.normalizedSize = layout.normalizedSizeMax = new Vector2(Math.Clamp(MinWidth / Canvas.Width, 0.75f, 1), 0.75f);
        layout.placement = WindowPlacement.Center;
        switch (regularPlacement)
        {
            case DialogWindowPlacement.Auto: SetOffsetAndHeight(focus.Y <= 0 ? 0.5f : -0.5f, 0.35f); break;
            // Half of a narrow canvas is not enough for text, so the window goes above or below. There is usually more space below a target.
            case DialogWindowPlacement.Side when Canvas.Width < MinWidth: SetOffsetAndHeight(focus.Y <= (focalPoint.usingTarget ? LowTargetThreshold : 0) ? 0.5f : -0.5f, 0.35f); break;
            case DialogWindowPlacement.Above: SetOffsetAndHeight(0.5f, 0.5f); break;
            case DialogWindowPlacement.Below: SetOffsetAndHeight(-0.5f, 0.5f); break;
            case DialogWindowPlacement.Side:
                layout.normalizedSize = new Vector2(0.5f, 1);
                layout.normalizedSizeMax.Y = 1;
                layout.placement = IsLeft(focus) ? WindowPlacement.BottomLeft : WindowPlacement.BottomRight;
                break;
        }

        void SetOffsetAndHeight(float offset, float height)
        {
            layout.normalizedOffset.Y = offset;
            layout.normalizedSize.Y = height;
        }
    }

    /// <summary>In the compact layout, the window extends along a whole edge of the screen, or fills it except for a margin.</summary>
    void ApplyCompact(WindowLayout layout, Vector2 focus)
    {
        layout.isCompact = layout.expandAlongEdge = true;
        layout.useMargin = compactPlacement == DialogWindowPlacement.Center;
        (layout.placement, layout.normalizedSize) = compactPlacement switch
        {
            DialogWindowPlacement.Center => (WindowPlacement.Center, Vector2.One),
            DialogWindowPlacement.Above => (WindowPlacement.Top, new Vector2(1, 0.75f)),
            DialogWindowPlacement.Below => (WindowPlacement.Bottom, new Vector2(1, 0.75f)),
            _ when conversationFormat == ConversationFormat.Single || Canvas.Width < MinWidth => (focus.Y <= 0 ? WindowPlacement.Top : WindowPlacement.Bottom, new Vector2(1, 0.75f)),
            _ => (IsLeft(focus) ? WindowPlacement.Left : WindowPlacement.Right, new Vector2(DialogWindow.GetAnchoredWidth(), 1)),
        };
    }

    static bool IsLeft(Vector2 focus) => ModernSettings.handedness switch
    {
        Handedness.Left => true,
        Handedness.Right => false,
        _ => focus.X > 0,
    };
}
