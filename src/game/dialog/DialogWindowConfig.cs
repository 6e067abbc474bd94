namespace Clv;

/// <summary>Size and placement of a conversation's window, in both styles.</summary>
public class DialogWindowConfig
{
    public class Classic
    {
        /// <summary>In columns and rows. -1 lets the window choose.</summary>
        public int width = -1, height = -1;
        public int queue = -1;
        public bool arrow = true;
        /// <summary>Whether a window without a target points at the speakers even if <see cref="arrow"/> is false.</summary>
        public bool pointsAtSpeakers;
        /// <summary>Whether the window keeps following the tracked node.</summary>
        public bool continuous;
        public TextWindow.Placement placement;
        public TextWindow.Locking locking;
        /// <summary>As a fraction of the screen, from the lower left corner, if no node is tracked. Below 0, there is no given position.</summary>
        public Vector2 position = new(-1);
        public float arrowPosition;
        public Node track;
        /// <summary>Further nodes that the window should not cover.</summary>
        public List<Node> avoided = [];

        public static Classic GetFormatDefaults(ConversationFormat format) => new();
    }

    public Classic classic = new();
    public DialogWindowOptions modern = new();

    public static DialogWindowConfig GetFormatDefaults(ConversationFormat format) => new()
    {
        classic = Classic.GetFormatDefaults(format),
        modern = DialogWindowOptions.GetFormatDefaults(format),
    };
}
