namespace Clv;

/// <summary>The door behind which the hard hats hang: before the tour one gets them, after it one returns them. Visitors who still sit on the pew are greeted first.</summary>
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

    /// <summary>Whoever talks already may finish, and then nobody walks on.</summary>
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
