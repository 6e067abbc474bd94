/*
 * Moves the farm's clock to the view of the television and exchanges Raverav's walking model for
 * the kneeling one on the way. OnActionStart sets the clock's goal and transitionEnabled. Update
 * then watches the time, calls KneelDown once it reaches OffScreenTime, and gives the input back
 * and releases the action near endTime. OnActionEnd locks the marker and starts the dialogue.
 */
namespace Clv;

/// <summary>Raverav kneels down and tunes the television.</summary>
public class VorozedFarmTuneTvAction : ActorAction
{
    public float endTime;
    public Node ravidaTvPosition;
    /// <summary>Raverav's models: walking, and kneeling in front of the television.</summary>
    public Node raveravCompanion, raveravTuning;
    public Light raveravTuningLight;
    public TextAsset tuneTvDialog;
    public bool passedThreshold, transitionEnabled;
    /// <summary>Intensity that the scene gives to the light.</summary>
    public float lightIntensity;

    protected override void Start()
    {
        if (!GameStateManager.CheckCondition("raverav-companion", false)) node.IsActive = false;
        raveravTuning.IsActive = raveravTuningLight.node.IsActive = false;
        // Has to be read before the next line sets the light to 0.
        lightIntensity = raveravTuningLight.intensity;
        raveravTuningLight.intensity = 0;
    }

    public override void OnActionStart()
    {
        EventManager.TriggerEvent("disable-input");
        VorozedFarm.main.SetTime(endTime);
        EventManager.TriggerEvent("vorozed-farm-tunetv");
        EventManager.TriggerEvent("disable-save");
        GameStateManager.SetGameVar("vorozed-farm-tunetv", true);
        transitionEnabled = true;
        raveravTuningLight.node.IsActive = true;
    }

    protected override void Update()
    {
        base.Update();
        if (!transitionEnabled) return;
        // Checked before the end of the transition, so a long frame that passes both times still
        // exchanges the models. The flag keeps it to one call.
        if (VorozedFarm.main.time >= VorozedFarmSetupTvAction.OffScreenTime && !passedThreshold) KneelDown();
        // The margin means that the clock need not hit endTime exactly: with 0.9, the action ends
        // from 0.89 on.
        if (VorozedFarm.main.time < endTime - 0.01f) return;
        EventManager.TriggerEvent("enable-input");
        transitionEnabled = false;
        Release();
    }

    void KneelDown()
    {
        var ravida = VorozedFarmRavida.main;
        // The agent is off only while the node is placed, so that it does not hold him at his old
        // position.
        ravida.agent.enabled = false;
        ravida.node.SetPositionAndRotation(ravidaTvPosition.Position, ravidaTvPosition.Rotation);
        ravida.agent.enabled = true;
        raveravCompanion.IsActive = false;
        raveravTuning.IsActive = true;
        passedThreshold = true;
    }

    public override void OnActionEnd()
    {
        Marker.main.Lock();
        StartCoroutine(Conversations.Play(tuneTvDialog, ConversationBeside.Configure(null, 0.28f)));
    }
}
