namespace Clv;

/// <summary>Places the Modern dialog window in a column beside <see cref="focus"/>, or below or above it where there is no room for a column.</summary>
public class ConversationBeside : VexelBehavior
{
    const float DefaultColumnWidth = 0.38f;

    /// <summary>The node that stays visible.</summary>
    public Node focus;
    /// <summary>Width of the column as a fraction of the screen. Songs need more, because their lines should not wrap.</summary>
    public float columnWidth = DefaultColumnWidth;
    /// <summary>Placement on portrait screens and in the compact layout.</summary>
    public DialogWindowPlacement portraitPlacement = DialogWindowPlacement.Below;

    static bool IsWide => Devices.Display.Width > Devices.Display.Height;
    static DialogWindowPlacement GetPlacement(DialogWindowPlacement portrait) => IsWide ? DialogWindowPlacement.Side : portrait;
    static Vector2 GetSize(float wideWidth) => new(IsWide ? wideWidth : -1, -1);

    protected override void Start()
    {
        var action = Get<DialogAction>();
        action.modernWindowOverride = true;
        action.modernWindowCompactPlacement = portraitPlacement;
        action.focalPoint.target = focus;
        EventManager.AddEventListener("actor-start-conversation", () => (action.modernWindowRegularPlacement, action.modernWindowNormalizedSize) = (GetPlacement(portraitPlacement), GetSize(columnWidth)));
    }

    /// <summary>Configures the window in the same way for conversations that a scene starts by itself.</summary>
    public static Action<DialogWindowConfig> Configure(Node focusNode, float width = DefaultColumnWidth, DialogWindowPlacement portrait = DialogWindowPlacement.Below) => window =>
    {
        (window.modern.regularPlacement, window.modern.normalizedSize) = (GetPlacement(portrait), GetSize(width));
        window.modern.compactPlacement = portrait;
        window.modern.focalPoint.target = focusNode;
    };
}
