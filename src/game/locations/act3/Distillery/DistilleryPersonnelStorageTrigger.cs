namespace Clv;

/// <summary>The door of the storage. It starts the conversation about getting the hard hats before the tour, and about returning them after it. While a visitor is still sitting on the pew, it does nothing.</summary>
public class DistilleryPersonnelStorageTrigger : VexelBehavior
{
    public TextAsset conversation, returnConversation;
    public bool debugSkip;
    bool talking;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || debugSkip || talking || DistilleryPew.main.haveRavida) return;
        if (GameStateManager.CheckCondition("!distillery-saw-storage", false)) StartGetHardhatsConversation();
        else if (GameStateManager.CheckCondition("!distillery-returned-hardhats+distillery-tour-completed", false)) StartReturnHardhatsConversation();
    }

    public void StartGetHardhatsConversation() => StartCoroutine(Talk(conversation));
    public void StartReturnHardhatsConversation() => StartCoroutine(Talk(returnConversation, "return-hardhats"));

    /// <summary>Waits until other conversations have ended, and only then stops the player.</summary>
    IEnumerator<Wait> Talk(TextAsset about, string news = null)
    {
        talking = true;
        yield return StartCoroutine(Conversations.Play(about, begun: () =>
        {
            Actor.suppressAll = true;
            Marker.main.Stop(false);
            Marker.main.Lock();
            if (news != null) EventManager.TriggerEvent(news);
            EventManager.TriggerEvent("disable-tour-blocking");
            EventManager.TriggerEvent("actor-start-conversation");
            DistilleryCameraRig.main.OnEnterHardhatRoom();
        }));
        talking = false;
    }
}
