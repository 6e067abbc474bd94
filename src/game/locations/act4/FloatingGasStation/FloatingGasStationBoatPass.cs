namespace Clv;

/// <summary>Lets a boat come in, dock, and leave on command. Clips contain its path.</summary>
public class FloatingGasStationBoatPass : VexelBehavior
{
    /// <summary>Degrees of heel per unit of <see cref="tiltReference"/>'s local z.</summary>
    const float HeelPerUnit = -5;

    /// <summary>Playback speed of both clips.</summary>
    public float speed = 1;
    public Node rootTransform;
    /// <summary>Plays "BoatEnter" and "BoatExit", which move the three reference nodes.</summary>
    public ClipPlayer pathAnimation;
    public Node boatReference;
    /// <summary>Nodes whose local z gives the heel of the boat and the intensity of its lights.</summary>
    public Node tiltReference, lightsReference;
    public List<GlowSprite> glows = [];
    public string dockEvent = "";

    public bool markEnter;
    FloatingGasStationWobble wobble;
    ClipState enter, exit;

    protected override void Start()
    {
        wobble = Get<FloatingGasStationWobble>();
        enter = pathAnimation["BoatEnter"];
        exit = pathAnimation["BoatExit"];
        enter.Speed = exit.Speed = speed;
        pathAnimation.Sample();
        pathAnimation.Stop();
    }

    public void Enter()
    {
        pathAnimation.Play("BoatEnter");
        markEnter = true;
    }

    public void Exit()
    {
        pathAnimation.Play("BoatExit");
        markEnter = false;
    }

    protected override void LateUpdate()
    {
        if (tiltReference.Exists() && wobble.Exists()) wobble.tilt = HeelPerUnit * tiltReference.LocalPosition.Z;
        rootTransform.LocalPosition = boatReference.LocalPosition;
        rootTransform.LocalRotation = boatReference.LocalRotation;
        if (lightsReference.Exists())
            foreach (var glow in glows) glow.intensity = lightsReference.LocalPosition.Z;
        if (!markEnter || enter.NormalizedTime < 1) return;
        markEnter = false;
        if (dockEvent != "") EventManager.TriggerEvent(dockEvent);
    }
}
