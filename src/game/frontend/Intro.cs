/*
 * Runs a state machine over the slates, one step per frame in Update. Each slate passes through
 * Blank, FadeIn, Hold and FadeOut; after the last one, End fades the hum and the end renderers,
 * and Continue loads the next scene. All states share the time field, so each transition has to
 * leave in it the value with which the next state starts. The first input speeds up the rest of
 * the sequence, and each new press also cuts short a blank or a hold.
 */
namespace Clv;

/// <summary>A sequence of images before the game begins. A press speeds it up.</summary>
public class Intro : VexelBehavior
{
    const int Blank = 0, FadeIn = 1, Hold = 2, FadeOut = 3, End = 4;
    const int HighResolutionHeight = 1080;

    /// <summary>An image of the sequence.</summary>
    public class Slate(Node root)
    {
        public readonly Node root = root;
        public readonly List<Renderer> renderers = root.GetAllInChildren<Renderer>();

        public void Show()
        {
            foreach (var renderer in renderers) renderer.enabled = true;
        }

        public void Hide()
        {
            // Darkens before disabling, so that the slate is still black when Show enables it
            // again.
            SetBrightness(renderers, 0);
            foreach (var renderer in renderers) renderer.enabled = false;
        }
    }

    public string nextSceneName;
    public float fadeInSpeed, fadeOutSpeed, pauseLength, blankLength, endSpeed;
    public List<Node> slates = [];
    public Node glitches;
    public List<Renderer> endRenderers = [];
    public SoundSource audioHum, audioEject;
    public List<Node> lodpiOnly = [], hidpiOnly = [];
    public List<Slate> sl;
    public int state, slateIndex;
    /// <summary>
    /// Seconds left in Blank and Hold, brightness in the fades, and both volume and brightness in
    /// End.
    /// </summary>
    public float time;
    public Slate slate;
    public bool ffwd;
    bool wasHeld;

    static void SetBrightness(List<Renderer> renderers, float brightness)
    {
        foreach (var renderer in renderers) renderer.material?.Set("_Albedo", brightness);
    }

    protected override void Create()
    {
        Gamepad.Init();
        Cursor.hide = true;
        sl = slates.ConvertAll(root => new Slate(root));
        foreach (var hidden in sl) hidden.Hide();
        // A height of exactly 1080 keeps lodpiOnly and turns off hidpiOnly; 1440 does the reverse.
        foreach (var unused in Devices.Display.Height > HighResolutionHeight ? lodpiOnly : hidpiOnly) unused.IsActive = false;
        // Needs at least one entry in slates, since it reads index 0.
        ShowSlate(0);
    }

    void ShowSlate(int index)
    {
        slateIndex = index;
        slate = sl[index];
        slate.Show();
        (state, time) = (Blank, blankLength);
    }

    protected override void Update()
    {
        // True only in the first frame of a press, so holding a button does not skip one slate
        // after another.
        bool isHeld = OpeningTitles.IsAnyInputHeld, isPressed = isHeld && !wasHeld;
        wasHeld = isHeld;
        if (isHeld && !ffwd) SpeedUp();
        switch (state)
        {
            // The guard itself counts down, and until it reaches 0 no other case matches. It
            // leaves time at 0, where FadeIn starts.
            case Blank when AdvanceTimeTo(0, isPressed ? float.PositiveInfinity : Clock.Delta):
                state = FadeIn;
                break;
            case FadeIn:
                if (AdvanceTimeTo(1, Clock.Delta * fadeInSpeed)) state = Hold;
                SetBrightness(slate.renderers, time);
                // Set only after the brightness was applied, because time changes here from
                // brightness to seconds.
                if (state == Hold) time = pauseLength;
                break;
            case Hold when AdvanceTimeTo(0, isPressed ? float.PositiveInfinity : Clock.Delta * (ffwd ? 2 : 1)):
                (state, time) = (FadeOut, 1);
                break;
            case FadeOut:
                bool isDark = AdvanceTimeTo(0, Clock.Delta * fadeOutSpeed);
                SetBrightness(slate.renderers, time);
                if (isDark) ShowNextSlate();
                break;
            case End:
                bool isOver = AdvanceTimeTo(0, Clock.Delta * endSpeed);
                if (audioHum.Exists()) audioHum.volume = time;
                SetBrightness(endRenderers, time);
                if (isOver) Continue();
                break;
        }
    }

    /// <summary>
    /// The exact comparison works because MoveTowards stops on the target instead of passing it.
    /// </summary>
    bool AdvanceTimeTo(float target, float step) => (time = Motion.MoveTowards(time, target, step)) == target;

    void SpeedUp()
    {
        // Keeps the factors below from being applied again on later presses.
        ffwd = true;
        fadeInSpeed *= 4;
        fadeOutSpeed *= 4;
        endSpeed *= 4;
        // Hold also runs at double rate, so a later pause of 2 seconds lasts 0.5. A hold already
        // under way has its time set and only gets the double rate.
        pauseLength *= 0.5f;
    }

    void ShowNextSlate()
    {
        slate.Hide();
        if (slateIndex + 1 < sl.Count)
        {
            ShowSlate(slateIndex + 1);
            return;
        }
        if (glitches.Exists()) glitches.IsActive = false;
        if (audioEject.Exists()) audioEject.Play();
        (state, time) = (End, 1);
    }

    public void Continue() => Stage.LoadScene(nextSceneName);
}

/// <summary>For scenes with which the game can start instead of the boot scene: creates default settings, without reading the settings file.</summary>
[Order(-200)]
public class IntroSettings : Behaviour
{
    protected override void Create()
    {
        DuvavurozeVavu.singleSceneBuild = false;
        GameSettings.Init();
    }
}
