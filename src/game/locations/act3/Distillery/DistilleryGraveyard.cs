/*
 * Start picks the first or second visit from the saved game and registers the matching handler for
 * the end of the arrival conversation. Leaving the volume gathers the party and plays that
 * conversation. After it, the first visit hands control to Duvo until an event brings Ravida and
 * Raverav back from the church, and their conversation leads to the next scene. The second visit
 * unlocks the interior instead. If the save is from after the conversation, Start skips the
 * gathering and runs the visit's handler directly.
 */
namespace Clv;

/// <summary>The scenes in the graveyard. When the player character first leaves this volume, the party gathers for a conversation. On the first visit, Ravida and Raverav then go into the church, and the player moves Duvo.</summary>
public class DistilleryGraveyard : VexelBehavior
{
    public CharacterManager vodizuv, duvo, ravida, raverav;
    public Node ravidaChurchInteriorTargetPosition, raveravChurchInteriorTargetPosition;
    public Node ravidaChurchExteriorTargetPosition, raveravChurchExteriorTargetPosition;
    public Node vodizuvTargetPosition, duvoTargetPosition, raveravArrivalPosition, ravidaArrivalPosition;
    public TextAsset arrivalConversation, ravidaAndRaveravReturnConversation;
    public List<Node> graves = [];
    public Node duvoCurrentGrave;
    public CameraActor raveravActor;
    public bool moved;

    protected override void Start()
    {
        bool isSecondVisit = GameStateManager.CheckCondition("distillery-completed-graveyard", false);
        if (!isSecondVisit) GameStateManager.SetGameVar("distillery-duvo-and-vodizuv-talked", false);
        if (GameStateManager.CheckCondition(isSecondVisit ? "distillery-completed-second-graveyard-conversation+!distillery-met-vidizazov" : "distillery-ravida-and-raverav-left", false))
        {
            // The save is from after this visit's conversation, and the characters are still on the surface.
            moved = true;
            // The handlers raise events such as "switch-player", which a listener registered later
            // in this frame would miss.
            StartCoroutine(TimeUtils.DelayOneFrame(isSecondVisit ? OnEndArrivalConversationSecond : RestoreFirstVisit));
        }
        // The choice is made once, so a change of the game variable during the visit does not
        // switch handlers.
        EventManager.AddEventListener("end-arrival-conversation", isSecondVisit ? OnEndArrivalConversationSecond : OnEndArrivalConversationFirst);
        EventManager.AddEventListener("ravida-and-raverav-return", () => StartCoroutine(ReturnFromChurch()));
        EventManager.AddEventListener("end-return-conversation", OnEndReturnConversation);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player" && !moved) StartCoroutine(MoveEveryoneForGraveyardConversation());
    }

    IEnumerator<Wait> MoveEveryoneForGraveyardConversation()
    {
        // Set before the first wait, so that crossing the border again during the walk does not
        // start a second gathering.
        moved = true;
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
        ravida.ClearFollow();
        raverav.ClearFollow();
        // This walk is not waited for. Only Duvo's is, which starts two seconds later, so the
        // others may still be moving when the conversation begins.
        StartCoroutine(CharacterMovementExtensions.MoveToAndWait((vodizuv, vodizuvTargetPosition), (raverav, raveravArrivalPosition), (ravida, ravidaArrivalPosition)));
        yield return Wait.Seconds(2);
        yield return StartCoroutine(duvo.MoveToAndWait(duvoTargetPosition));
        ArrivalConversation();
    }

    public void ArrivalConversation()
    {
        // Lifts the input block from the gathering. The marker stays locked until the handler for
        // the end of the conversation unlocks it.
        EventManager.TriggerEvent("enable-input");
        StartCoroutine(Conversations.Play(arrivalConversation));
    }

    // ---- first visit

    void OnEndArrivalConversationFirst()
    {
        // Trigger volumes recognize the player character by the tag "Player", so it has to pass to
        // Duvo together with the marker's agent.
        ravida.node.tag = raverav.node.tag = "Untagged";
        duvo.node.tag = "Player";
        raveravActor.followerCollider = duvo.myCollider;
        Marker.main.characterAgent = duvo.characterAgent;
        Marker.main.Unlock();
        EventManager.TriggerEvent("switch-player");
        MoveCharacter(ravida, ravidaChurchInteriorTargetPosition);
        MoveCharacter(raverav, raveravChurchInteriorTargetPosition);
        // The variable is what makes Start restore this state. The save is made while the two may
        // still be walking; loading it puts them at their destinations.
        StartCoroutine(TimeUtils.Delay(() =>
        {
            GameStateManager.SetGameVar("distillery-ravida-and-raverav-left", true);
            GameStateManager.Save();
        }, 2));
    }

    void RestoreFirstVisit()
    {
        ravida.SnapTo(ravidaChurchInteriorTargetPosition);
        raverav.SnapTo(raveravChurchInteriorTargetPosition);
        // Runs after the snapping, so the walks it starts lead to where the two already stand,
        // while the change of player happens as usual.
        OnEndArrivalConversationFirst();
        raveravActor.SnapToPosition(duvo.node.Position);
    }

    void MoveCharacter(CharacterManager character, Node destination)
    {
        character.ClearMove();
        character.ClearFollow();
        StartCoroutine(character.MoveToAndWait(destination));
    }

    IEnumerator<Wait> ReturnFromChurch()
    {
        Marker.main.Lock();
        StartCoroutine(ravida.MoveToAndWait(ravidaChurchExteriorTargetPosition));
        // Only Raverav's arrival is waited for before he follows Ravida and the conversation
        // starts.
        yield return StartCoroutine(raverav.MoveToAndWait(raveravChurchExteriorTargetPosition));
        raverav.Follow(ravida);
        yield return StartCoroutine(Conversations.Play(ravidaAndRaveravReturnConversation));
    }

    void OnEndReturnConversation()
    {
        raverav.Follow(ravida);
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
        SceneChangeManager.TravelToScene("Hotmk");
    }

    // ---- second visit

    void OnEndArrivalConversationSecond()
    {
        ravida.Follow(raverav);
        Marker.main.Unlock();
        EventManager.TriggerEvent("unlock-interior-trigger");
        GameStateManager.SetGameVar("distillery-completed-second-graveyard-conversation", true);
        GameStateManager.Save();
        // Without this condition, nothing in this handler sets Duvo off.
        if (GameStateManager.CheckCondition("distillery-saw-grave-1", false)) DuvoExplore();
    }

    /// <summary>Lets Duvo walk from grave to grave until the scene ends.</summary>
    public void DuvoExplore() => StartCoroutine(WalkBetweenGraves());

    IEnumerator<Wait> WalkBetweenGraves()
    {
        while (true)
        {
            // The draw is repeated until it differs from the last grave, so the list needs at
            // least two different entries. If Duvo stands at index 2 of 4, another 2 is rejected
            // and a 0 accepted.
            var previousGrave = duvoCurrentGrave;
            while (duvoCurrentGrave == previousGrave) duvoCurrentGrave = graves[SharedRandom.Range(0, graves.Count)];
            duvo.ClearMove();
            yield return StartCoroutine(duvo.MoveToAndWait(duvoCurrentGrave));
            yield return new PausableWaitForSeconds(3);
        }
    }
}
