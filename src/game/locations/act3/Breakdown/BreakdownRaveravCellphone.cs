/*
 * Blends a telephone clip over Raverav's other animation and shows the phone for the length of a
 * call. Two events mark its start and end; their handlers only set a target of 1 or 0 and hold or
 * release the marker and the actors. LateUpdate then moves towards that target in every frame.
 */
namespace Clv;

/// <summary>Raverav's telephone call with the tow company.</summary>
public class BreakdownRaveravCellphone : VexelBehavior
{
    /// <summary>Above the layer of her usual idle clip.</summary>
    const int Layer = 11;

    public Node cellphone;
    /// <summary>Offers the call, until it has started.</summary>
    public Actor phoneActor;
    CharacterPlatformMovement platformMovement;
    ClipState idleCellphoneState;
    float cellphoneTime, cellphoneTarget;

    protected override void Start()
    {
        platformMovement = Get<CharacterPlatformMovement>();
        platformMovement.mobility = 0;
        idleCellphoneState = myAnimation.GetRequiredClip("DavivurMineRaveravIdleCellphone");
        idleCellphoneState.Layer = Layer;
        idleCellphoneState.Speed = platformMovement.idleAnimationSpeed;
        // Enabled from the start, but LateUpdate keeps its weight at 0 until a call begins.
        idleCellphoneState.Enabled = true;
        EventManager.AddEventListener("raverav-start-phonecall", OnStartCall);
        EventManager.AddEventListener("complete-tow-company-call", CellphoneOff);
    }

    public void OnStartCall()
    {
        Marker.main.Lock();
        // CellphoneOff clears only suppressAll, so phoneActor stays suppressed after the call.
        phoneActor.suppress = Actor.suppressAll = true;
        cellphoneTarget = 1;
    }

    public void CellphoneOff()
    {
        Actor.suppressAll = false;
        Marker.main.Unlock();
        cellphoneTarget = 0;
    }

    protected override void LateUpdate()
    {
        // A full change takes half a second. The phone therefore appears about 0.125 seconds into
        // the blend and vanishes about 0.375 seconds after the call ends.
        cellphoneTime = Motion.MoveTowards(cellphoneTime, cellphoneTarget, 2 * Clock.Delta);
        idleCellphoneState.Weight = Lerp.EaseInOut(0, 1, cellphoneTime);
        cellphone.LocalScale = new Vector3(cellphoneTime > 0.25f ? 1 : 0);
    }
}
