namespace Clv;

// In the Classic style, both texts are shown on two cards of one frame. The side on which the pointer is has the focus.
public partial class GroveDialogManager
{
    const int fewestColumns = 12;
    /// <summary>Fraction of the screen height that the texts may fill, so that the characters below stay visible.</summary>
    const float lowest = 0.55f;

    (int rows, int columns) wanted;

    bool typed => leftConversation is ClassicGroveConversation;
    static TextArea Text(BaseConversation talk) => ((ClassicGroveConversation)talk).area;

    void StartTyped()
    {
        uiClassic.manager = this;
        wanted = (uiClassic.rows, uiClassic.columns);
        EventManager.AddEventListener("resolution-changed", ScalingAdjustments);
        EventManager.AddEventListener("refresh-text", ScalingAdjustments);
        uiClassic.Close();
    }

    /// <summary>Fits both texts into half the screen's width: fewer columns, and more rows in exchange.</summary>
    public void ScalingAdjustments()
    {
        // The texts do not exist before the conversations have started.
        if (!typed || Text(leftConversation) == null) return;
        var frame = uiClassic;
        frame.glyphSize = ((ClassicGroveConversation)leftConversation).GlyphSize;
        frame.columns = wanted.columns + 1;
        do
        {
            frame.columns--;
            frame.rows = Math.Min(wanted.rows * wanted.columns / frame.columns, (int)(View.height * lowest / frame.glyphSize.Y) - 1);
        }
        while (frame.columns > fewestColumns && frame.Reach(frame.columns, frame.rows) > Camera.Main.aspect / 2);
        foreach (var text in new[] { Text(leftConversation), Text(rightConversation) })
        {
            if (text.width == frame.columns && text.height == frame.rows) continue;
            (text.width, text.height) = (frame.columns, frame.rows);
            text.reflow = true;
        }
        frame.PositionTopOffset();
    }

    void UpdateTyped()
    {
        if (!Pointer.enabled || InputManager.main.escaped) return;
        if (Pointer.position.X > 0.5f) SetFocus(rightConversation, false);
        else if (Pointer.position.X < 0.5f) SetFocus(leftConversation, false);
    }

    /// <summary>Aligns both texts with the top of their cards, whatever their height.</summary>
    public void TopAnchorText()
    {
        if (!typed) return;
        Hang(leftConversation, uiClassic.leftTextAnchor);
        Hang(rightConversation, uiClassic.rightTextAnchor);

        static void Hang(BaseConversation talk, Vector3 corner) => talk.SetContentPosition(new Vector3(corner.X, corner.Y - Text(talk).size.Y, 0));
    }
}
