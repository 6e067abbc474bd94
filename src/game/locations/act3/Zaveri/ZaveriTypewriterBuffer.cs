namespace Clv;

/// <summary>Delays the keys of the typewriter, because the text appears faster than the typewriter can type.</summary>
public class ZaveriTypewriterBuffer : VexelBehavior, ITypewriterBuffer
{
    public const int Strike = 1, Return = 2;

    public float timeBetweenKeys = 0.25f, timeAfterNewline = 0.75f;
    public readonly Queue<int> keysToPlay = [];
    public float timer;
    public int lastKeyTriggered;
    /// <summary>The closing tags that the printer still has to add.</summary>
    public IReadOnlyCollection<string> ClosingTags { get; set; } = [];

    protected override void Start()
    {
        EventManager.AddEventListener("end-conversation", ClearQueue);
        DebugManager.AddKey(Key.V, OnPlayKey);
        DebugManager.AddKey(Key.Enter, OnPlayReturn);
    }

    public void OnLetterPrinted(char key)
    {
        if (ClosingTags.Contains("</tty>")) keysToPlay.Enqueue(key == '\n' ? Return : Strike);
    }

    public void OnPlayKey() => keysToPlay.Enqueue(Strike);
    public void OnPlayReturn() => keysToPlay.Enqueue(Return);

    /// <summary>If keys are still waiting in the middle of a line when the conversation ends, drops them and returns the carriage instead.</summary>
    public void ClearQueue()
    {
        if (lastKeyTriggered != Strike || keysToPlay.Count == 0) return;
        keysToPlay.Clear();
        OnPlayReturn();
    }

    protected override void Update()
    {
        timer = TimeUtils.CountDown(timer);
        if (timer > 0 || !keysToPlay.TryDequeue(out lastKeyTriggered)) return;
        timer = lastKeyTriggered == Return ? timeAfterNewline : timeBetweenKeys;
        EventManager.TriggerEvent(lastKeyTriggered == Return ? "typewriter-on-return" : "typewriter-on-key");
    }
}
