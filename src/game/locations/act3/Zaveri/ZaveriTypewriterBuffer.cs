namespace Clv;

/// <summary>Text comes faster than anybody types: this waits for the typewriter.</summary>
public class ZaveriTypewriterBuffer : VexelBehavior, ITypewriterBuffer
{
    public const int Strike = 1, Return = 2;

    public float timeBetweenKeys = 0.25f, timeAfterNewline = 0.75f;
    public readonly Queue<int> keysToPlay = [];
    public float timer;
    public int lastKeyTriggered;
    /// <summary>The printer's list of closing tags that it still owes.</summary>
    public IReadOnlyCollection<string> opened { get; set; } = [];

    protected override void Start()
    {
        EventManager.AddEventListener("end-conversation", ClearQueue);
        DebugManager.AddKey(Key.V, OnPlayKey);
        DebugManager.AddKey(Key.Enter, OnPlayReturn);
    }

    public void KeyPeek(char key)
    {
        if (opened.Contains("</tty>")) keysToPlay.Enqueue(key == '\n' ? Return : Strike);
    }

    public void OnPlayKey() => keysToPlay.Enqueue(Strike);
    public void OnPlayReturn() => keysToPlay.Enqueue(Return);

    /// <summary>Who leaves in the middle of a line at least returns the carriage.</summary>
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
