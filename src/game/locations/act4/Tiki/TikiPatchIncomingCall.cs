namespace Clv;

/// <summary>Lets the telephone ring at random intervals while the player character is near. If the player character has gone or a conversation is running when Patch would answer, the call is lost.</summary>
public class TikiPatchIncomingCall : VexelBehavior
{
    public enum CallState { Ringing, Talking, Waiting, NoMoreCalls }

    public const string Next = "temp:next-phone-conversation";

    public List<string> conversations = [];
    /// <summary>Seconds after a conversation in which the telephone does not ring.</summary>
    public float dialogBufferTime = 10;
    public CallState state = CallState.Waiting;
    public float timeUntilNextCall = 10, timeToRing = 3;
    public float timer, timeSinceLastConversation;
    public bool hasPlayer, inDialog, paused;
    public SoundSource source;

    protected override void Start()
    {
        // The seed depends on the story variables, so that a save always has the same order of calls.
        CLVRandom.seed = ChaosManager.GetGroupInt("tiki", ChaosRecipe.ConditionsToBinaryLarge);
        conversations = CLVRandom.ShuffleList(conversations);
        EventManager.AddEventListener("actor-start-conversation", () => inDialog = true);
        EventManager.AddEventListener("start-conversation", () => inDialog = true);
        EventManager.AddEventListener("end-conversation", () => inDialog = false);
        source = myAudioSource;
        foreach (string name in conversations)
            if (!DialogManager.main.conversationLookup.ContainsKey(name)) throw new InvalidOperationException($"Conversation '{name}' not registered with dialog manager.");
        WaitForNextCall();
    }

    public void WaitForNextCall()
    {
        if (conversations.Count == 0)
        {
            state = CallState.NoMoreCalls;
            return;
        }
        timeUntilNextCall = SharedRandom.Range(15f, 45f);
        timer = timeSinceLastConversation = 0;
        GameStateManager.SetGameVar(Next, conversations[0], true);
        conversations.RemoveAt(0);
        state = CallState.Waiting;
    }

    public void StopRing() => source.Stop();
    public void Pause() => paused = true;
    public void Unpause() => paused = false;

    protected override void PhysicsStep() => hasPlayer = false;

    void OnTriggerStay(Collider other)
    {
        if (other.node.tag == "Player") hasPlayer = true;
    }

    protected override void Update()
    {
        if (state == CallState.Waiting && !paused) UpdateWaiting();
        else if (state == CallState.Ringing) UpdateRinging();
    }

    void UpdateWaiting()
    {
        if (hasPlayer && !inDialog) timer += Clock.Delta;
        timeSinceLastConversation = inDialog ? 0 : timeSinceLastConversation + Clock.Delta;
        if (inDialog || timer < timeUntilNextCall || timeSinceLastConversation < dialogBufferTime) return;
        state = CallState.Ringing;
        source.Play();
        timeToRing = SharedRandom.Range(3f, 8f);
        timer = 0;
    }

    void UpdateRinging()
    {
        timer += Clock.Delta;
        if (timer < timeToRing) return;
        if (hasPlayer && !inDialog)
        {
            state = CallState.Talking;
            BlockingManager.main.Queue("@PatchAnswerPhone");
            return;
        }
        source.Stop();
        WaitForNextCall();
    }
}
