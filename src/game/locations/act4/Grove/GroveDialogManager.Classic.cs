namespace Clv;

// In the Classic style, one window shows both texts, each on a card. The pointer moves the focus to the text on its side of the screen.
public partial class GroveDialogManager
{
    const int MinColumns = 12;
    /// <summary>Fraction of the screen height that the texts may fill, so that the characters below stay visible.</summary>
    const float MaxTextHeight = 0.55f;

    (int rows, int columns) preferredSize;

    bool IsClassic => leftConversation is ClassicGroveConversation;
    static TextArea GetTextArea(BaseConversation conversation) => ((ClassicGroveConversation)conversation).area;

    void StartClassic()
    {
        uiClassic.manager = this;
        preferredSize = (uiClassic.rows, uiClassic.columns);
        EventManager.AddEventListener("resolution-changed", ScalingAdjustments);
        EventManager.AddEventListener("refresh-text", ScalingAdjustments);
        uiClassic.Close();
    }

    /// <summary>Fits each text into half the screen's width: fewer columns, and more rows if the height allows it.</summary>
    public void ScalingAdjustments()
    {
        // The text areas do not exist before the conversations have started.
        if (!IsClassic || GetTextArea(leftConversation) == null) return;
        var ui = uiClassic;
        ui.glyphSize = ((ClassicGroveConversation)leftConversation).GlyphSize;
        ui.columns = preferredSize.columns + 1;
        do
        {
            ui.columns--;
            ui.rows = Math.Min(preferredSize.rows * preferredSize.columns / ui.columns, (int)(View.height * MaxTextHeight / ui.glyphSize.Y) - 1);
        }
        while (ui.columns > MinColumns && ui.GetCardReach(ui.columns, ui.rows) > Camera.Main.aspect / 2);
        foreach (var textArea in new[] { GetTextArea(leftConversation), GetTextArea(rightConversation) })
        {
            if (textArea.width == ui.columns && textArea.height == ui.rows) continue;
            (textArea.width, textArea.height) = (ui.columns, ui.rows);
            textArea.reflow = true;
        }
        ui.PositionTopOffset();
    }

    void FocusByPointer()
    {
        if (!Pointer.enabled || InputManager.main.escaped) return;
        if (Pointer.position.X > 0.5f) SetFocus(rightConversation, false);
        else if (Pointer.position.X < 0.5f) SetFocus(leftConversation, false);
    }

    /// <summary>Aligns both texts with the top of their cards, whatever their height.</summary>
    public void TopAnchorText()
    {
        if (!IsClassic) return;
        AnchorText(leftConversation, uiClassic.leftTextAnchor);
        AnchorText(rightConversation, uiClassic.rightTextAnchor);

        static void AnchorText(BaseConversation conversation, Vector3 corner) => conversation.SetContentPosition(new Vector3(corner.X, corner.Y - GetTextArea(conversation).size.Y, 0));
    }
}
