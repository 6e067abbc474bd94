namespace Clv;

/// <summary>The radio in the truck. All stations of a band send all the time; what one hears is near the needle.</summary>
public partial class Radio : VexelBehavior
{
    public enum RadioBand { AM, FM }

    const float needleAcceleration = 2, needleSpeed = 1;
    /// <summary>A full push of the stick takes 3.2 seconds from one end of the dial to the other.</summary>
    const float stickSpeed = 0.3125f;

    public static Radio main;

    public List<RadioStation> AMStations = [], FMStations = [];
    public Sound AMDeadAirClip, FMDeadAirClip, powerSwitchClip, bandSwitchClip, knobBumpClip;
    public float powerSwitchVolume = 1, bandSwitchVolume = 1, knobBumpVolume = 1;

    public Node windowObject;
    public IRadioWindow window;
    public bool power;
    public RadioBand band;
    /// <summary>Where the dial is turned to, and the needle, which follows: both from 0 to 1.</summary>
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
        ListenToStory();
    }

    // ---- what the hand does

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

    /// <summary>Goes to the next station by itself, or stops on the way there.</summary>
    public void Autoscan()
    {
        if (!power) return;
        seeking = !seeking;
        // Away from the station that one has had enough of.
        if (seeking) SnapFrequency(frequency + 2 * seekSnapDistance * seekDirection);
    }

    /// <summary>A soft stick: most of its way is for the last kilohertz.</summary>
    public void Push(float stick) => frequency = Math.Clamp(frequency + MathF.Sign(stick) * MathF.Pow(stick, 4) * stickSpeed * Clock.Delta, 0, 1);

    /// <summary>In the order in which a gamepad goes through them: power, band, tuning.</summary>
    public void Use(int control)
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

    // ---- its window

    public void OpenWindow() => GetWindow().Open();
    public void CloseWindow() => GetWindow().Close();
    public void ToggleWindow() => GetWindow().Toggle();

    /// <summary>Made when somebody first asks, in the style of the interface.</summary>
    public IRadioWindow GetWindow()
    {
        if (windowObject.Exists()) return window;
        windowObject = UIManager.main.MakeStyled("RadioWindow", node.Parent);
        windowObject.name = "_RadioWindow";
        windowObject.SiblingIndex = node.SiblingIndex + 1;
        return window = windowObject.Get<IRadioWindow>();
    }

    // ---- every frame

    protected override void Update()
    {
        MoveNeedle();
        Seek();
        radioMasterVolume = power ? Motion.MoveTowards(radioMasterVolume, targetRadioMasterVolume, Clock.Delta) : 0;
        Receive();
        AdjustEngine();
        FollowStory();
        PlayStatic();
    }

    void MoveNeedle()
    {
        lastFrequencySmoothed = frequencySmoothed;
        frequencySmoothed = Maths.AccelerateTowards(frequencySmoothed, frequency, ref frequencyVelocity, needleAcceleration, needleSpeed);
        if (frequencySmoothed != lastFrequencySmoothed && frequencySmoothed is 0 or 1) AudioManager.main.PlayOneShot(knobBumpClip, knobBumpVolume);
    }

    void Seek()
    {
        if (!seeking || !power) return;
        frequency += Clock.Delta * seekSpeed * seekSpeed * seekDirection;
        if (frequency is >= 0 and <= 1) return;
        seekDirection = frequency > 1 ? -1 : 1;
        frequency = Math.Clamp(frequency, 0, 1);
    }
}
