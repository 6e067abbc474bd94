namespace Clv;

/// <summary>Looks from the table to the couch and back, and rests wherever somebody talks.</summary>
public class ForestKitchenCamera : VexelBehavior
{
    const string Path = "ForestKitchenCamera";

    public CharacterManager raverav, duvo;
    /// <summary>Where those two go at first.</summary>
    public Node raveravStop, duvoStop;
    public TextAsset doctorConversationOne, raveravDuvoConversation, doctorConversationTwo;
    public bool hadFirstDoctorConversation;

    protected override void Start()
    {
        EventManager.AddEventListener("advance-camera", () =>
        {
            myAnimation[Path].enabled = true;
            EventManager.TriggerEvent("disable-input");
        });
        EventManager.AddEventListener("hypnotize-camera", () =>
        {
            myAnimation.Play("ForestKitchenCameraHypnotize");
            EventManager.TriggerEvent("disable-input");
        });
        foreach (var who in Seated()) who.enabled = false;
        raverav.MoveTo(raveravStop);
        duvo.MoveTo(duvoStop);
    }

    // ---- what the clips say on their way

    public void OnTable()
    {
        // Nobody looks at the couch now.
        foreach (var who in Seated()) who.enabled = true;
        raverav.node.Active = duvo.node.Active = false;
        Rest(hadFirstDoctorConversation ? doctorConversationTwo : doctorConversationOne);
        hadFirstDoctorConversation = true;
    }

    public void OnCouch() => Rest(raveravDuvoConversation);

    public void OnHypnotizeComplete() => EventManager.TriggerEvent("hypnotize-complete");

    /// <summary>Where there is room for a column, or for a few typed lines on the floor: what hangs above them is talked about.</summary>
    static void BesideThem(DialogWindowConfig window)
    {
        if (Devices.Display.Width <= Devices.Display.Height) return;
        (window.modern.regularPlacement, window.modern.normalizedSize) = (DialogWindowPlacement.Side, new Vector2(0.32f, -1));
        var classic = window.classic;
        (classic.position, classic.width, classic.height, classic.arrow) = (new Vector2(0.5f, 0), 75, 6, false);
        // Feet may be covered: it does not look for another place.
        classic.continuous = classic.pointsAtSpeakers = true;
    }

    /// <summary>Those who sit on the couch, and have not come in yet.</summary>
    static IEnumerable<Renderer> Seated() =>
        ((string[])["/RaveravCouch/RaveravBody", "/DuvoCouch/DuvoBody"]).SelectMany(name => Stage.Find(name).GetAllInChildren<Renderer>());

    void Rest(TextAsset conversation)
    {
        myAnimation[Path].enabled = false;
        EventManager.TriggerEvent("enable-input");
        StartCoroutine(Conversations.Play(conversation, BesideThem));
    }
}
