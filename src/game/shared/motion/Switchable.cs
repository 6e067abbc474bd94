namespace Clv;

/// <summary>A door, a lamp, a lever: plays one clip forwards when it is switched on, and backwards when off.
/// Scripts say "Message Door On Wait", events and the state of the story switch it too.</summary>
public class Switchable : VexelBehavior
{
    /// <summary>Who plays the clip; this node unless another is named.</summary>
    public ClipPlayer player;
    public string clip;
    /// <summary>Above 0 it covers what else is played there, except while it is off.</summary>
    public int layer;
    public float speed = 1;
    /// <summary>Backwards; 0 for the same.</summary>
    public float offSpeed;
    public string onEvent = "", offEvent = "";
    /// <summary>While this holds it is on. It begins so, and follows whatever the story remembers.</summary>
    public string condition = "";
    public Sound onSound, offSound;
    public float volume = 1;
    public bool isOn;

    readonly List<MessageTask.Response> waiting = [];
    ClipState state;

    public bool isMoving => state != null && state.normalizedTime != Target;
    float Target => isOn ? 1 : 0;

    protected override void Start()
    {
        state = (player.OrNull() ?? myAnimation).GetRequiredClip(clip);
        state.layer = layer;
        state.speed = 0;
        state.wrap = Wrap.Hold;
        if (condition != "")
        {
            isOn = GameStateManager.CheckCondition(condition, false);
            EventManager.AddEventListener("gamevar-changed", () => Switch(GameStateManager.CheckCondition(condition, false)));
        }
        if (onEvent != "") EventManager.AddEventListener(onEvent, On);
        if (offEvent != "") EventManager.AddEventListener(offEvent, Off);
        state.normalizedTime = Target;
        state.enabled = true;
        state.weight = 1;
    }

    public void On() => Switch(true);
    public void Off() => Switch(false);
    public void Toggle() => Switch(!isOn);
    public void On(MessageTask.Response done) => Switch(true, done);
    public void Off(MessageTask.Response done) => Switch(false, done);
    public void Toggle(MessageTask.Response done) => Switch(!isOn, done);

    void Switch(bool on, MessageTask.Response done = null)
    {
        if (done != null) waiting.Add(done);
        if (on == isOn) return;
        isOn = on;
        if ((on ? onSound : offSound) is { } sound) AudioManager.PlayClip(sound, false, volume);
    }

    protected override void Update()
    {
        state.enabled = layer == 0 || isOn || isMoving;
        float pace = isOn || offSpeed == 0 ? speed : offSpeed;
        state.normalizedTime = Motion.MoveTowards(state.normalizedTime, Target, Clock.Delta * pace / state.length);
        if (isMoving || waiting.Count == 0) return;
        var answers = waiting.ToArray();
        waiting.Clear();
        foreach (var answer in answers) answer();
    }
}
