namespace Clv;

/// <summary>Moves between the table and the couch, and stops at both for a conversation. During the hypnosis it moves back.</summary>
public class ForestKitchenCamera : VexelBehavior
{
    const string ClipName = "ForestKitchenCamera";

    public CharacterManager raverav, duvo;
    /// <summary>Destinations of Raverav and Duvo at the start of the scene.</summary>
    public Node raveravStop, duvoStop;
    public TextAsset doctorConversationOne, raveravDuvoConversation, doctorConversationTwo;
    public bool hadFirstDoctorConversation;

    protected override void Start()
    {
        EventManager.AddEventListener("advance-camera", () =>
        {
            myAnimation[ClipName].Enabled = true;
            EventManager.TriggerEvent("disable-input");
        });
        EventManager.AddEventListener("hypnotize-camera", () =>
        {
            myAnimation.Play("ForestKitchenCameraHypnotize");
            EventManager.TriggerEvent("disable-input");
        });
        foreach (var renderer in GetSeatedRenderers()) renderer.enabled = false;
        raverav.MoveTo(raveravStop);
        duvo.MoveTo(duvoStop);
    }

    // ---- clip events

    public void OnTable()
    {
        // The couch is out of view: replace the walking characters by the seated ones.
        foreach (var renderer in GetSeatedRenderers()) renderer.enabled = true;
        raverav.node.IsActive = duvo.node.IsActive = false;
        StopForConversation(hadFirstDoctorConversation ? doctorConversationTwo : doctorConversationOne);
        hadFirstDoctorConversation = true;
    }

    public void OnCouch() => StopForConversation(raveravDuvoConversation);

    public void OnHypnotizeComplete() => EventManager.TriggerEvent("hypnotize-complete");

    /// <summary>Puts the dialog window beside the characters, or in the Classic style at the bottom of the screen. Portrait screens keep the default.</summary>
    static void ConfigureWindow(DialogWindowConfig window)
    {
        if (Devices.Display.Width <= Devices.Display.Height) return;
        (window.modern.regularPlacement, window.modern.normalizedSize) = (DialogWindowPlacement.Side, new Vector2(0.32f, -1));
        var classic = window.classic;
        (classic.position, classic.width, classic.height, classic.arrow) = (new Vector2(0.5f, 0), 75, 6, false);
        classic.continuous = classic.pointsAtSpeakers = true;
    }

    /// <summary>Renderers of Raverav and Duvo on the couch, hidden until the camera reaches the table.</summary>
    static IEnumerable<Renderer> GetSeatedRenderers() =>
        ((string[])["/RaveravCouch/RaveravBody", "/DuvoCouch/DuvoBody"]).SelectMany(name => Stage.Find(name).GetAllInChildren<Renderer>());

    void StopForConversation(TextAsset conversation)
    {
        myAnimation[ClipName].Enabled = false;
        EventManager.TriggerEvent("enable-input");
        StartCoroutine(Conversations.Play(conversation, ConfigureWindow));
    }
}
