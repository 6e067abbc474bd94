namespace Clv;

/// <summary>
/// An object with two states, such as a door, a lamp or a lever. Plays one clip forwards when it is switched on, and backwards when it is switched off.
/// Scripts ("Message Door On Wait"), events and a condition can switch it.
/// </summary>
public class Switchable : VexelBehavior
{
    /// <summary>Plays the clip. If not set, the clip player of this node is used.</summary>
    public ClipPlayer player;
    public string clip;
    /// <summary>Above 0, the clip overrides those of lower layers, except while the object is off and no longer moves.</summary>
    public int layer;
    public float speed = 1;
    /// <summary>Speed when switching off. 0: the same as <see cref="speed"/>.</summary>
    public float offSpeed;
    public string onEvent = "", offEvent = "";
    /// <summary>If set, the object is switched on while this condition is met, and off while it is not. Checked at the start and after each change of a variable.</summary>
    public string condition = "";
    public Sound onSound, offSound;
    public float volume = 1;
    public bool isOn;

    readonly List<MessageTask.Response> pendingResponses = [];
    ClipState state;

    public bool IsMoving => state != null && state.NormalizedTime != TargetTime;
    float TargetTime => isOn ? 1 : 0;

    protected override void Start()
    {
        state = (player.OrNull() ?? myAnimation).GetRequiredClip(clip);
        state.Layer = layer;
        state.Speed = 0;
        state.Wrap = Wrap.Hold;
        if (condition != "")
        {
            isOn = GameStateManager.CheckCondition(condition, false);
            EventManager.AddEventListener("gamevar-changed", () => SetOn(GameStateManager.CheckCondition(condition, false)));
        }
        if (onEvent != "") EventManager.AddEventListener(onEvent, On);
        if (offEvent != "") EventManager.AddEventListener(offEvent, Off);
        state.NormalizedTime = TargetTime;
        state.Enabled = true;
        state.Weight = 1;
    }

    public void On() => SetOn(true);
    public void Off() => SetOn(false);
    public void Toggle() => SetOn(!isOn);
    public void On(MessageTask.Response done) => SetOn(true, done);
    public void Off(MessageTask.Response done) => SetOn(false, done);
    public void Toggle(MessageTask.Response done) => SetOn(!isOn, done);

    void SetOn(bool on, MessageTask.Response done = null)
    {
        if (done != null) pendingResponses.Add(done);
        if (on == isOn) return;
        isOn = on;
        if ((on ? onSound : offSound) is { } sound) AudioManager.PlayClip(sound, false, volume);
    }

    protected override void Update()
    {
        state.Enabled = layer == 0 || isOn || IsMoving;
        float currentSpeed = isOn || offSpeed == 0 ? speed : offSpeed;
        state.NormalizedTime = Motion.MoveTowards(state.NormalizedTime, TargetTime, Clock.Delta * currentSpeed / state.Length);
        if (IsMoving || pendingResponses.Count == 0) return;
        var responses = pendingResponses.ToArray();
        pendingResponses.Clear();
        foreach (var response in responses) response();
    }
}
