namespace Clv;

/// <summary>The truck's radio. The stations of the current band play all the time, but the player hears only those near the needle.</summary>
public partial class Radio : VexelBehavior
{
    public enum RadioBand { AM, FM }

    const float NeedleAcceleration = 2, NeedleSpeed = 1;
    /// <summary>Movement per second with the stick fully pushed: 3.2 seconds from one end of the dial to the other.</summary>
    const float StickSpeed = 0.3125f;

    public static Radio main;

    public List<RadioStation> AMStations = [], FMStations = [];
    public Sound AMDeadAirClip, FMDeadAirClip, powerSwitchClip, bandSwitchClip, knobBumpClip;
    public float powerSwitchVolume = 1, bandSwitchVolume = 1, knobBumpVolume = 1;

    public Node windowObject;
    public IRadioWindow window;
    public bool power;
    public RadioBand band;
    /// <summary>The frequency to which the needle moves, and that of the needle. 0 and 1 are the ends of the dial.</summary>
    public float frequency, frequencySmoothed;
    public float lastFrequencySmoothed, frequencyVelocity;

    public bool seeking;
    public int seekDirection = 1;
    public float seekSpeed = 0.35f, seekSnapDistance = 0.005f;

    public bool isWindowOpened => GetWindow().isOpened;

    protected override void Create() => main = this;

    protected override void Start()
    {
        AddStatic();
        SetBand(RadioBand.AM);
        AddStoryListeners();
    }

    // ---- controls

    public void TogglePower()
    {
        power = !power;
        AudioManager.main.PlayOneShot(powerSwitchClip, powerSwitchVolume);
    }

    public void SwitchBand()
    {
        SetBand(band == RadioBand.AM ? RadioBand.FM : RadioBand.AM);
        radioMasterVolume = 0;
        AudioManager.main.PlayOneShot(bandSwitchClip, bandSwitchVolume);
    }

    /// <summary>Starts the search for the next station, or stops it.</summary>
    public void Autoscan()
    {
        if (!power) return;
        seeking = !seeking;
        // Leave the current station, which the search would otherwise find again at once.
        if (seeking) SnapFrequency(frequency + 2 * seekSnapDistance * seekDirection);
    }

    /// <summary>Tunes with a gamepad stick, from -1 to 1. The response is flat around the centre, for fine tuning.</summary>
    public void TuneWithStick(float stick) => frequency = Math.Clamp(frequency + MathF.Sign(stick) * MathF.Pow(stick, 4) * StickSpeed * Clock.Delta, 0, 1);

    /// <summary>Operates a control: 0 is power, 1 band, 2 tuning. The gamepad selects them in this order.</summary>
    public void OperateControl(int control)
    {
        if (control == 0) TogglePower();
        if (control == 1) SwitchBand();
        if (control == 2) Autoscan();
    }

    public void SnapFrequency(float newFrequency)
    {
        frequency = frequencySmoothed = newFrequency;
        frequencyVelocity = 0;
    }

    // ---- window

    public void OpenWindow() => GetWindow().Open();
    public void CloseWindow() => GetWindow().Close();
    public void ToggleWindow() => GetWindow().Toggle();

    /// <summary>Creates the window on first use.</summary>
    public IRadioWindow GetWindow()
    {
        if (windowObject.Exists()) return window;
        windowObject = UIManager.main.CreateStyled("RadioWindow", node.Parent);
        windowObject.name = "_RadioWindow";
        windowObject.SiblingIndex = node.SiblingIndex + 1;
        return window = windowObject.Get<IRadioWindow>();
    }

    // ---- update

    protected override void Update()
    {
        MoveNeedle();
        UpdateSearch();
        radioMasterVolume = power ? Motion.MoveTowards(radioMasterVolume, targetRadioMasterVolume, Clock.Delta) : 0;
        UpdateReception();
        AdjustEngineVolume();
        UpdateStory();
        UpdateStatic();
    }

    void MoveNeedle()
    {
        lastFrequencySmoothed = frequencySmoothed;
        frequencySmoothed = Maths.AccelerateTowards(frequencySmoothed, frequency, ref frequencyVelocity, NeedleAcceleration, NeedleSpeed);
        if (frequencySmoothed != lastFrequencySmoothed && frequencySmoothed is 0 or 1) AudioManager.main.PlayOneShot(knobBumpClip, knobBumpVolume);
    }

    void UpdateSearch()
    {
        if (!seeking || !power) return;
        frequency += Clock.Delta * seekSpeed * seekSpeed * seekDirection;
        if (frequency is >= 0 and <= 1) return;
        seekDirection = frequency > 1 ? -1 : 1;
        frequency = Math.Clamp(frequency, 0, 1);
    }
}
