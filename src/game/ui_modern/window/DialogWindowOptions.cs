namespace Clv.UI.Modern;

public enum DialogWindowPlacement { Auto, Center, Above, Below, Side }

/// <summary>How a conversation wants its window and what should stay in sight beside it.</summary>
public class DialogWindowOptions
{
    public bool shiftView = true;
    public FocalPoint focalPoint = new();
    public DialogWindowPlacement regularPlacement, compactPlacement;
    /// <summary>Counts on each axis where it is above 0.</summary>
    public Vector2 normalizedSize = new(-1);
    public WindowLayout regularLayout, compactLayout;
    public ConversationFormat conversationFormat;

    public static DialogWindowOptions GetFormatDefaults(ConversationFormat format) => new() { conversationFormat = format };
    public DialogWindowOptions Copy() => (DialogWindowOptions)MemberwiseClone();
    public WindowLayout AsWindowLayout() => new();
    public void ApplyToWindowLayout(WindowLayout layout) { }
}
