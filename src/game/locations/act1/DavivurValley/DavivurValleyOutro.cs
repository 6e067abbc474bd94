/*
 * Start locks the controls, then opens or closes the shack depending on whether the player has
 * heard about the archivists. BringRavidaOut runs alongside either branch. With an open shack,
 * events send Raverav inside and, after the conversation, out again; with a closed one,
 * BringRaveravOut leads her out on a timer and plays a conversation. Either way she is set as
 * companion when the conversation ends, and leaving the area marks the mine as complete.
 */
namespace Clv;

/// <summary>The valley after the mine: Ravida limps out, and Raverav becomes his companion.</summary>
[Order(50)]
public class DavivurValleyOutro : VexelBehavior
{
    public Node shack;
    public Actor shackActor;
    public CharacterManager ravida, raverav;
    /// <summary>Played if the player has not heard about the archivists.</summary>
    public TextAsset nonArchiveConversation;

    /// <summary>Whether Raverav has left the mine before Ravida, and waits for him outside.</summary>
    bool raveravWentFirst;
    /// <summary>
    /// Lets SendRaveravToShack act only once; a second event could otherwise snap her back to the
    /// start position.
    /// </summary>
    bool raveravLeftMine;
    CharacterCompanion companion;

    protected override void Start()
    {
        companion = raverav.Get<CharacterCompanion>();
        Marker.main.Lock();
        Actor.suppressAll = true;
        if (GameStateManager.CheckCondition("davivur-mine-heard-about-archivists", false)) OpenShack();
        else CloseShack();
        // In the open branch, OpenShack has already scheduled enable-input, but with a delay of 10
        // seconds, so this still comes first.
        EventManager.TriggerEvent("disable-input");
        companion.enabled = false;
        // Kept in a field because raverav-companion is set later in this scene, while the
        // coroutines still need the answer from the start.
        raveravWentFirst = GameStateManager.CheckCondition("davivur-mine-ravida-end+!raverav-companion", false);
        if (raveravWentFirst) raverav.SnapTo(Places.t["WaitsForHim"]);
        GameStateManager.SetGameVar("ravida-limp", true);
        GameStateManager.SetGameVar("temp:talked-to-raverav", false);
        ravida.Get<RavidaLimp>().EnableLimp();
        StartCoroutine(BringRavidaOut());
        EventManager.AddEventListener("leaving-area", () => GameStateManager.SetGameVar("davivur-mine-complete", true));
        EventManager.AddEventListener("surface-conversation-end", OnConversationEnd);
        EventManager.AddEventListener("shack-conversation-end", OnConversationEnd);

        static void OnConversationEnd() => GameStateManager.SetGameVar("temp:talked-to-raverav", true);
    }

    IEnumerator<Wait> BringRavidaOut()
    {
        yield return new PausableWaitForSeconds(5);
        yield return StartCoroutine(ravida.MoveToAndWait(Places.t["IntroEndPosition"]));
        if (raveravWentFirst) raverav.TurnTo(ravida.node.Position);
        Marker.main.Unlock();
        // With a closed shack, the actors stay suppressed until surface-conversation-end.
        if (shack.IsActive) Actor.suppressAll = false;
    }

    // ---- open shack

    void OpenShack()
    {
        shack.IsActive = true;
        NavMeshUtils.EnableLayer(ravida.agent, NavMeshLayer.Conditional);
        shackActor.suppress = false;
        StartCoroutine(TimeUtils.Delay(() => EventManager.TriggerEvent("enable-input"), 10));
        EventManager.AddEventListener("raverav-exits-mine-to-shack", SendRaveravToShack);
        EventManager.AddEventListener("shack-conversation-end", LeaveShack);
    }

    void SendRaveravToShack()
    {
        if (raveravLeftMine) return;
        raveravLeftMine = true;
        // If she went first, she walks from where she has been waiting; otherwise she has to be
        // placed at the start position first.
        if (!raveravWentFirst) raverav.SnapTo(Places.t["IntroStartPosition"]);
        raverav.agent.destination = Places.P("ShackInsidePositionRaverav");
    }

    void LeaveShack()
    {
        raverav.SetMobility(0);
        raverav.agent.destination = Places.P("ShackOutsidePositionRaverav");
        Marker.main.Drop(Places.P("ShackOutsidePosition"), true, true);
        shackActor.suppress = true;
        GameStateManager.SetGameVar("raverav-companion", true);
        // The delay gives her 3 seconds to head for the destination set above before the companion
        // component is switched on.
        StartCoroutine(TimeUtils.Delay(() => companion.enabled = true, 3));
    }

    // ---- closed shack

    void CloseShack()
    {
        shack.IsActive = false;
        NavMeshUtils.DisableLayer(ravida.agent, NavMeshLayer.Conditional);
        shackActor.suppress = true;
        StartCoroutine(BringRaveravOut());
        EventManager.AddEventListener("surface-conversation-end", () =>
        {
            GameStateManager.SetGameVar("raverav-companion", true);
            Marker.main.Unlock();
            Actor.suppressAll = false;
        });
    }

    IEnumerator<Wait> BringRaveravOut()
    {
        // This wait also matters for order: Start calls CloseShack before it assigns
        // raveravWentFirst, so the field must not be read before the first yield.
        yield return new PausableWaitForSeconds(20);
        if (!raveravWentFirst)
        {
            yield return StartCoroutine(raverav.MoveToAndWait(Places.t["LooksBack"]));
            yield return new PausableWaitForSeconds(0.6f);
        }
        yield return StartCoroutine(raverav.MoveToAndWait(Places.t["IntroEndPositionRaverav"]));
        companion.enabled = true;
        EventManager.TriggerEvent("enable-input");
        Marker.main.Stop(true);
        // BringRavidaOut unlocks the marker after his walk, so it is locked again for the
        // conversation. The surface-conversation-end listener in CloseShack releases it.
        Marker.main.Lock();
        ravida.TurnTo(raverav.node.Position);
        yield return StartCoroutine(Conversations.Play(nonArchiveConversation, window => window.classic.track = raverav.node));
    }
}
