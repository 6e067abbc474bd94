namespace Clv;

/// <summary>The door of the storage. It starts the conversation about getting the hard hats before the tour, and about returning them after it. While Ravida is still sitting on the pew, it does nothing.</summary>
public class DistilleryPersonnelStorageTrigger : VexelBehavior
{
    public TextAsset conversation, returnConversation;
    public bool debugSkip;
    bool isPlaying;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || debugSkip || isPlaying || DistilleryPew.main.haveRavida) return;
        if (GameStateManager.CheckCondition("!distillery-saw-storage", false)) StartGetHardhatsConversation();
        else if (GameStateManager.CheckCondition("!distillery-returned-hardhats+distillery-tour-completed", false)) StartReturnHardhatsConversation();
    }

    public void StartGetHardhatsConversation() => StartCoroutine(PlayConversation(conversation));
    public void StartReturnHardhatsConversation() => StartCoroutine(PlayConversation(returnConversation, "return-hardhats"));

    /// <summary>Waits until other conversations have ended, and only then stops the player character.</summary>
    IEnumerator<Wait> PlayConversation(TextAsset conversationAsset, string eventName = null)
    {
        isPlaying = true;
        yield return StartCoroutine(Conversations.Play(conversationAsset, onStarted: () =>
        {
            Actor.suppressAll = true;
            Marker.main.Stop(false);
            Marker.main.Lock();
            if (eventName != null) EventManager.TriggerEvent(eventName);
            EventManager.TriggerEvent("disable-tour-blocking");
            EventManager.TriggerEvent("actor-start-conversation");
            DistilleryCameraRig.main.OnEnterHardhatRoom();
        }));
        isPlaying = false;
    }
}
