namespace Clv;

// Two typed texts have no windows of their own. They hang in two plates, and the half of the picture where the pointer is gets read.
public partial class GroveDialogManager
{
    const int fewestColumns = 12;
    /// <summary>The share of the picture that texts may fill from above, so that those who talk stay in sight.</summary>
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

    /// <summary>As many columns as fit beside each other. Where these are few there are more rows instead.</summary>
    public void ScalingAdjustments()
    {
        // Before they talk there is no text yet.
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

    /// <summary>The texts hang from the tops of their plates, however long they are.</summary>
    public void TopAnchorText()
    {
        if (!typed) return;
        Hang(leftConversation, uiClassic.leftTextAnchor);
        Hang(rightConversation, uiClassic.rightTextAnchor);

        static void Hang(BaseConversation talk, Vector3 corner) => talk.SetContentPosition(new Vector3(corner.X, corner.Y - Text(talk).size.Y, 0));
    }
}
