namespace Clv;

/// <summary>Places the dialog window in a column beside a large object, or below or above it on portrait screens.</summary>
public class ConversationBeside : VexelBehavior
{
    const float Column = 0.38f;

    /// <summary>The node that stays visible.</summary>
    public Node focus;
    /// <summary>Width of the column as a fraction of the screen. Songs need more, because their lines should not wrap.</summary>
    public float columnWidth = Column;
    /// <summary>Placement on portrait screens.</summary>
    public DialogWindowPlacement portraitPlacement = DialogWindowPlacement.Below;

    static bool IsWide => Devices.Display.Width > Devices.Display.Height;
    static DialogWindowPlacement Placement(DialogWindowPlacement upright) => IsWide ? DialogWindowPlacement.Side : upright;
    static Vector2 Size(float column) => new(IsWide ? column : -1, -1);

    protected override void Start()
    {
        var talk = Get<DialogAction>();
        talk.modernWindowOverride = true;
        talk.modernWindowCompactPlacement = portraitPlacement;
        talk.focalPoint.target = focus;
        EventManager.AddEventListener("actor-start-conversation", () => (talk.modernWindowRegularPlacement, talk.modernWindowNormalizedSize) = (Placement(portraitPlacement), Size(columnWidth)));
    }

    /// <summary>The same for conversations that a scene starts by itself.</summary>
    public static Action<DialogWindowConfig> Configure(Node thing, float column = Column, DialogWindowPlacement upright = DialogWindowPlacement.Below) => window =>
    {
        (window.modern.regularPlacement, window.modern.normalizedSize) = (Placement(upright), Size(column));
        window.modern.compactPlacement = upright;
        window.modern.focalPoint.target = thing;
    };
}
