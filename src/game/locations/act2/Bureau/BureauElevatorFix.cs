/*
 * Counts how long Ravida or Raverav stays nearly still in a motionless cab and, past a limit,
 * raises the event that shows the emergency action. Trigger callbacks and conversation events only
 * set flags, which Update reads each frame. A rescue passes through two flags: reset1 asks for
 * BureauElevator.Reset, whose "elevator-reset" event sets reset2, and reset2 moves both characters
 * to their stands. A call of Reset from elsewhere therefore leads to the rescue too.
 */
namespace Clv;

/// <summary>Detects that the party is stuck in the elevator, offers an emergency action, and puts the party in front of the cab after a reset.</summary>
public class BureauElevatorFix : VexelBehavior
{
    /// <summary>Square of a distance, in square metres. A character that moves further in one frame is not stuck.</summary>
    const float MaxSquaredStep = 0.1f;

    [Singleton] public static BureauElevatorFix main;

    public CharacterManager ravida, raverav;
    /// <summary>Positions after the rescue.</summary>
    public Node ravidaStand, raveravStand;
    /// <summary>Seconds that Ravida or Raverav has to be in the motionless cab before the action is offered.</summary>
    public float timeout = 10;
    /// <summary>Starts a conversation after the rescue.</summary>
    public Actor actor;
    public bool ravidaAvoidance, raveravAvoidance;
    public bool haveRavida, haveRaverav, inConversation;
    public float timer, lastElevation;
    public Vector3 lastRavidaPosition, lastRaveravPosition;
    public bool reset1, reset2, showingAction;

    protected override void Start()
    {
        EventManager.AddEventListener("elevator-reset", () => reset2 = true);
        EventManager.AddEventListener("start-conversation", () => inConversation = true);
        EventManager.AddEventListener("end-conversation", () => inConversation = false);
        // Remembered from the start because BureauElevatorPassenger.Collect turns avoidsOthers
        // off, so the value at rescue time may be that of a ride.
        ravidaAvoidance = ravida.agent.avoidsOthers;
        raveravAvoidance = raverav.agent.avoidsOthers;
    }

    public void ApplyFix() => reset1 = true;

    void OnTriggerEnter(Collider other) => SetInside(other.node, true);
    void OnTriggerExit(Collider other) => SetInside(other.node, false);

    void SetInside(Node character, bool isInside)
    {
        if (character == ravida.node) haveRavida = isInside;
        if (character == raverav.node) haveRaverav = isInside;
    }

    protected override void Update()
    {
        if (reset1)
        {
            BureauElevator.main.Reset();
            reset1 = false;
        }
        if (reset2)
        {
            Rescue();
            // If the rescue has led to a new request, the next frame handles it before detection
            // resumes.
            if (reset1) return;
        }
        DetectStuckParty();
    }

    void Rescue()
    {
        MoveToStand(ravida, ravidaStand, ravidaAvoidance);
        MoveToStand(raverav, raveravStand, raveravAvoidance);
        Marker.main.Unlock(false);
        Actor.suppressAll = false;
        // Cleared before the actor is triggered, so that a conversation it starts can set
        // inConversation again.
        reset2 = haveRavida = haveRaverav = inConversation = false;
        timer = lastElevation = 0;
        actor.Trigger("Talk");
    }

    static void MoveToStand(CharacterManager character, Node stand, bool avoidsOthers)
    {
        var companion = character.Get<CharacterCompanion>();
        character.ClearMove(false);
        // Companion and agent are off during the jump so that neither steers the character
        // meanwhile.
        if (companion != null) companion.enabled = false;
        character.agent.enabled = false;
        character.agentTransform.SetPositionAndRotation(stand.Position, stand.Rotation);
        character.agent.enabled = true;
        if (companion != null) companion.enabled = true;
        character.agent.avoidsOthers = avoidsOthers;
    }

    void DetectStuckParty()
    {
        float elevation = BureauElevator.main.elevation;
        bool isCabStill = Maths.Approximately(elevation, lastElevation);
        bool isPartyInside = haveRavida && HasBarelyMoved(ravida, lastRavidaPosition) || haveRaverav && HasBarelyMoved(raverav, lastRaveravPosition);
        // A single frame of cab movement or conversation restarts the count from zero.
        timer = isPartyInside && isCabStill && !inConversation ? timer + Clock.Delta : 0;
        // True only on a change: with a timeout of 10, a timer of 10.02 shows the action once, and
        // a timer back at 0 hides it once.
        if (timer > timeout != showingAction)
        {
            showingAction = !showingAction;
            EventManager.TriggerEvent(showingAction ? "show-emergency-action" : "hide-emergency-action");
        }
        lastElevation = elevation;
        lastRavidaPosition = ravida.node.Position;
        lastRaveravPosition = raverav.node.Position;
    }

    /// <summary>
    /// A step of 0.3 m gives 0.09 and counts as still; 0.4 m gives 0.16 and does not.
    /// </summary>
    static bool HasBarelyMoved(CharacterManager character, Vector3 previousPosition) => Vector3.DistanceSquared(character.node.Position, previousPosition) <= MaxSquaredStep;
}
