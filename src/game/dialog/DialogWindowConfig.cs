namespace Clv;

/// <summary>How a conversation wants its window, in either style.</summary>
public class DialogWindowConfig
{
    public class Classic
    {
        /// <summary>In columns and rows; -1 leaves it to the view.</summary>
        public int width = -1, height = -1;
        public int queue = -1;
        public bool arrow = true;
        /// <summary>Without an arrow of its own it may still point at whoever speaks.</summary>
        public bool pointsAtSpeakers;
        /// <summary>Goes on following what it points at.</summary>
        public bool continuous;
        public TextWindow.Placement placement;
        public TextWindow.Locking locking;
        /// <summary>As shares of the picture, when nothing is tracked.</summary>
        public Vector2 position = new(-1);
        public float arrowPosition;
        public Node track;
        /// <summary>It keeps clear of these, too.</summary>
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
