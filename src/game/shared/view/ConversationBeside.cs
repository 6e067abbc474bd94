namespace Clv;

/// <summary>With a talk about something large: its window is a column beside it, or lies below or above it where the picture is higher than wide.</summary>
public class ConversationBeside : VexelBehavior
{
    const float Column = 0.38f;

    /// <summary>What stays in sight.</summary>
    public Node focus;
    /// <summary>The column's share of the picture: more where somebody sings, whose lines should stay whole.</summary>
    public float columnWidth = Column;
    /// <summary>Where the picture is higher than wide.</summary>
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

    /// <summary>The same for talks that a place starts by itself.</summary>
    public static Action<DialogWindowConfig> Configure(Node thing, float column = Column, DialogWindowPlacement upright = DialogWindowPlacement.Below) => window =>
    {
        (window.modern.regularPlacement, window.modern.normalizedSize) = (Placement(upright), Size(column));
        window.modern.compactPlacement = upright;
        window.modern.focalPoint.target = thing;
    };
}
