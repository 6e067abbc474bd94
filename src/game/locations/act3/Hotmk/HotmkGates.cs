namespace Clv;

/// <summary>The gate on the jetty. Once unlocked, it opens for approaching characters, and closes behind them.</summary>
public class HotmkGates : HotmkPresenceVolume
{
    /// <summary>Z position of the gate. Beyond it is the far side.</summary>
    const float FarsideZ = -13;
    const float SmoothTime = 3;

    public Node doorLeft, doorRight;
    /// <summary>Roll of the closed doors in degrees.</summary>
    public float doorLeftAngle, doorRightAngle;
    /// <summary>Ground that accepts presses while the gate is unlocked, and while it is locked.</summary>
    public MarkerTrigger fromGateTrigger, fromOpeningTrigger;
    public BoxCollider gateHint;
    public NavObstacle obstacle;
    public Node farsideTriggers;

    /// <summary>0: open, 1: closed.</summary>
    public float time = 1, timeTarget = 1;
    float timeVelocity;
    public bool gateActive;

    protected override void Start()
    {
        fromGateTrigger.enabled = gateHint.enabled = false;
        obstacle.enabled = true;
        EventManager.AddEventListener("unlock-gate", OnUnlockGate);
        if (GameStateManager.CheckCondition("hotmk-talked-to-donald-and-zari-after-zaveri", false)) OnUnlockGate();
        farsideTriggers.IsActive = false;
    }

    public void OnUnlockGate()
    {
        gateActive = gateHint.enabled = fromGateTrigger.enabled = true;
        fromOpeningTrigger.enabled = fromOpeningTrigger.myCollider.enabled = false;
    }

    protected override void Update()
    {
        float previousTarget = timeTarget;
        timeTarget = haveCharacter && gateActive ? 0 : 1;
        if (timeTarget != previousTarget) myAudioSource.Play();
        time = Maths.DampedSpring(time, timeTarget, ref timeVelocity, SmoothTime);
        float closedFraction = Math.Clamp(time, 0, 1);
        doorLeft.LocalEuler = new Vector3(0, 0, closedFraction * doorLeftAngle);
        doorRight.LocalEuler = new Vector3(0, 0, closedFraction * doorRightAngle);
        SetFarsideOpen(IsPlayerBeyond || timeTarget < 1);
    }

    static bool IsPlayerBeyond => Marker.main.follower.Exists() && Marker.main.followerPosition.Z < FarsideZ;

    void SetFarsideOpen(bool isOpen)
    {
        if (farsideTriggers.IsActive == isOpen) return;
        obstacle.enabled = !isOpen;
        farsideTriggers.IsActive = isOpen;
    }
}
