/*
 * Moves a resident between two spots as the player enters and leaves a trigger volume. Entering
 * calls Follow, which sends the resident to greetPosition; leaving calls ClearFollow, which starts
 * a countdown that Update runs down before ordering the walk back. Two optional events show and
 * hide the resident's node.
 */
namespace Clv;

/// <summary>A resident who comes closer when the player character is near, and returns some time after he has left.</summary>
public class MuseumDweller : VexelBehavior
{
    const float ReturnDelay = 10;

    public CharacterManager dweller;
    public Node waitPosition, greetPosition;
    public string enableEvent = "", disableEvent = "";
    /// <summary>The character who is greeted.</summary>
    public CharacterManager target;
    /// <summary>Whether the resident is about to return, and the seconds until then.</summary>
    public bool clearFollowTriggered;
    public float clearFollowTimeout;

    protected override void Start()
    {
        if (enableEvent != "") EventManager.AddEventListener(enableEvent, ActivateDweller);
        if (disableEvent != "") EventManager.AddEventListener(disableEvent, DeactivateDweller);
    }

    public void ActivateDweller() => dweller.node.IsActive = true;
    public void DeactivateDweller() => dweller.node.IsActive = false;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") Follow(other.Get<CharacterManager>());
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") ClearFollow();
    }

    public void Follow(CharacterManager character)
    {
        StopGreeting();
        dweller.ClearMove();
        target = character;
        dweller.LookAt(character.focus);
        dweller.SetMobility(0);
        dweller.MoveTo(greetPosition);
        // Cancels a pending return. If the player comes back after 4 of the 10 seconds, Update
        // would otherwise send the resident away 6 seconds later, in the middle of the greeting.
        clearFollowTriggered = false;
    }

    public void ClearFollow()
    {
        clearFollowTimeout = ReturnDelay;
        clearFollowTriggered = true;
    }

    protected override void Update()
    {
        if (!clearFollowTriggered) return;
        clearFollowTimeout -= Clock.Delta;
        if (clearFollowTimeout > 0) return;
        // Cleared before the move, so that the walk back is ordered once and not again in the next
        // frame.
        clearFollowTriggered = false;
        dweller.MoveTo(waitPosition, StopGreeting);
    }

    void StopGreeting()
    {
        dweller.ClearMobility();
        dweller.ClearLook();
    }
}
