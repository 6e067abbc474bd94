/*
 * Moves the characters in answer to named events, which set the order of the scene. The collapse
 * has three stages: Collapse darkens the room and plays the conversation, EndFlashback rearranges
 * everyone and restores the light, and Leave saves and loads the underworld. Each stage waits for
 * its own event, so the conversation's end alone doesn't start the next.
 */
namespace Clv;

/// <summary>Raverav's way to the records and back, and Ravida's collapse.</summary>
public class StorageCutscene : VexelBehavior
{
    public CharacterManager raverav, ravida;
    public StorageLighting lightingControl;
    public Node recordsPosition, returnPosition, ravidaAfterCollapsePosition, raveravAfterCollapsePosition;
    public Node janitorInChurch, janitorByRavida;
    public TextAsset collapseConversation;

    protected override void Start()
    {
        EventManager.AddEventListener("raverav-go-to-records", GoToRecords);
        EventManager.AddEventListener("raverav-come-back", () => SnapCharacter(raverav, returnPosition));
        EventManager.AddEventListener("janitor-conversation-end", () => raverav.Follow(ravida));
        EventManager.AddEventListener("ravida-collapses", () => StartCoroutine(Collapse()));
        EventManager.AddEventListener("end-flashback", EndFlashback);
        EventManager.AddEventListener("end-collapse-conversation", () => StartCoroutine(Leave()));
    }

    void GoToRecords()
    {
        raverav.ClearFollow();
        raverav.MoveTo(recordsPosition);
    }

    static void SnapCharacter(CharacterManager character, Node position)
    {
        // The move is cleared first, so that it can't carry the character away from the new place.
        character.ClearMove(false);
        character.SnapTo(position);
    }

    IEnumerator<Wait> Collapse()
    {
        lightingControl.LightsOff();
        Actor.suppressAll = true;
        Marker.main.Lock();
        // Input is off for the 12 seconds of darkness and comes back just before the conversation
        // starts.
        EventManager.TriggerEvent("disable-input");
        yield return new PausableWaitForSeconds(12);
        // Takes effect at once and lasts until EndFlashback raises the matching lighten event.
        EventManager.TriggerEvent("dialog-darken-instant");
        EventManager.TriggerEvent("enable-input");
        yield return StartCoroutine(Conversations.Play(collapseConversation, window => (window.classic.position, window.classic.arrow) = (new Vector2(0.5f, 0.3f), false)));
    }

    void EndFlashback()
    {
        janitorInChurch.IsActive = false;
        janitorByRavida.IsActive = true;
        // Raverav may be following Ravida since the janitor's conversation, and would walk off
        // from the place he is given here.
        raverav.ClearFollow();
        SnapCharacter(raverav, raveravAfterCollapsePosition);
        SnapCharacter(ravida, ravidaAfterCollapsePosition);
        EventManager.TriggerEvent("dialog-lighten-instant");
        // The light comes last, so the swapped janitors and the snapped characters are in place
        // before they can be seen.
        lightingControl.LightsOn();
    }

    static IEnumerator<Wait> Leave()
    {
        yield return new PausableWaitForSeconds(2);
        // Set before Save, so that the saved game already names the underworld as the current
        // scene.
        GameStateManager.SetGameVar("current-scene-name", GameStateManager.main.currentActData.underworldSceneName, true);
        GameStateManager.Save();
        SceneChangeManager.LoadUnderworld();
    }
}
