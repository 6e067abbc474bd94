/*
 * Connects scene events to the movement of the three characters. Start calls AddListeners before
 * it chooses a start position, so the handlers are in place for events raised from then on. On the
 * pew, boarding locks the marker and stops the visitors from following, departure switches the
 * player character, and arrival unlocks the marker. For the hard hats, entering the storage
 * disables input and sends each character to a hook, and leaving it gives control back after a
 * delay.
 */
namespace Clv;

// Event listeners, and what happens on the events of the pew and the hard hats.
public partial class DistilleryBlocking
{
    /// <summary>Seconds from the start of putting on or taking off the hard hats until the player character can move again.</summary>
    const float HardhatDuration = 5;
    const float HookSpacing = 1.6f;

    void AddListeners()
    {
        foreach (var (name, action) in (ReadOnlySpan<(string, Action)>)[
            ("pew-collect-passengers", OnPewCollectPassengers),
            ("pew-move-to-bottom", SetVidizazovAsPlayer),
            ("pew-move-to-top", SetRaveravAsPlayer),
            ("pew-reached-top", OnPewReachedTop),
            ("pew-reached-bottom", OnPewReachedBottom),
            ("pew-passengers-standing", OnPewPassengersStanding),
            ("enter-personnel-storage", OnEnterPersonnelStorage),
            ("storage-has-all-characters", OnExitPersonnelStorage),
            ("stand-outside-personnel-storage", () => vidizazov.MoveTo(vidizazovOutsideStoragePosition)),
            ("actor-start-conversation", OnActorStartConversation),
            ("start-conversation", OnStartConversation),
            ("end-conversation", OnEndConversation),
            ("enable-tour-blocking", () => tourBlocking = true),
            ("visitors-collected", () => tourBlocking = true),
            ("disable-tour-blocking", () => tourBlocking = tourBlockingApplied = false)])
            EventManager.AddEventListener(name, action);
    }

    // ---- pew

    void OnPewCollectPassengers()
    {
        // The marker stays locked during the ride, until OnPewReachedTop or OnPewReachedBottom
        // unlocks it.
        Marker.main.Lock();
        ravida.follower.enabled = raverav.follower.enabled = false;
        vidizazov.MoveTo(altarStand);
    }

    void OnPewReachedTop()
    {
        // Raverav leads on the surface and so must follow nobody when Ravida is told to follow.
        raverav.ClearFollow();
        ravida.Follow(raverav);
        Marker.main.Unlock();
    }

    void OnPewReachedBottom()
    {
        ravida.ClearFollow();
        raverav.ClearFollow();
        Marker.main.Unlock();
        // Re-enabling the collider makes all trigger volumes around Raverav report her again.
        raverav.myCollider.enabled = false;
        raverav.myCollider.enabled = true;
    }

    void OnPewPassengersStanding()
    {
        ravida.follower.enabled = true;
        // At the top Raverav is the player character, so only Ravida gets the follower back; at
        // the bottom both visitors do.
        if (!DistilleryPew.main.atTop) raverav.follower.enabled = true;
    }

    // ---- hard hats

    void OnEnterPersonnelStorage()
    {
        EventManager.TriggerEvent("disable-input");
        MoveIntoStorage();
    }

    /// <summary>Sends each character to a separate hook.</summary>
    void MoveIntoStorage()
    {
        var firstHook = vidizazovInsideStoragePosition;
        // The walks are started without waiting for one another, so all three characters move at
        // the same time.
        StartCoroutine(vidizazov.MoveToAndWait(firstHook));
        foreach (var (character, guide, hookIndex) in (ReadOnlySpan<(CharacterManager, Node, int)>)[(ravida, ravidaBlockingGuide, -1), (raverav, raveravBlockingGuide, -2)])
        {
            // Negative indexes count against the first hook's right: Ravida stands 1.6 m and
            // Raverav 3.2 m to the left of Vidizazov, all facing the same way.
            guide.SetPositionAndRotation(firstHook.Position + hookIndex * HookSpacing * firstHook.Right, firstHook.Rotation);
            character.ClearFollow();
            character.ClearMove();
            StartCoroutine(character.MoveToAndWait(guide));
        }
    }

    void OnExitPersonnelStorage()
    {
        vidizazov.MoveTo(vidizazovOutsideStoragePosition);
        EventManager.TriggerEvent(DistilleryHardhat.wearingThem ? "take-off-hardhats" : "put-on-hardhats");
        // Following, input and the marker return only when the hard hat time is over. The save
        // comes last, after this state has been restored.
        StartCoroutine(TimeUtils.Delay(() =>
        {
            vidizazov.ClearMove();
            ravida.Follow(vidizazov);
            raverav.Follow(ravida);
            EventManager.TriggerEvent("enable-input");
            EventManager.TriggerEvent("enable-degauss");
            Actor.suppressAll = false;
            Marker.main.Unlock(true);
            tourBlocking = true;
            DistilleryCameraRig.main.OnExitHardhatRoom();
            GameStateManager.Save();
        }, HardhatDuration));
    }
}
