/*
 * Runs the song as nested coroutines: Sing prepares the scene and restores it, and Perform puts
 * verses and choruses in order. Clips alternate between two sources: ReadyNextEvent schedules one
 * on the source that is not current and stores it in nextEv, and PlayNextEvent makes it ev when
 * its start time has come. The wait loops call UpdateEvent each frame, which moves the lyrics on
 * and raises the events and dances of the clip. PlayerChoice chains loops in the same way until
 * the view reports an option.
 */
namespace Clv;

/// <summary>Plays the song. The player chooses what each verse is about, and the band plays short loops until then.</summary>
public partial class VodizuvMusicController : VexelBehavior
{
    public enum StartFrom { Start, Verse, Choice, Chorus, End }

    /// <summary>The first time that the player waits for this many loops at one choice, the last of them is the hidden one.</summary>
    const int HiddenLoopNumber = 40;
    /// <summary>Seconds in which the options fade out.</summary>
    const float OptionsFadeDuration = 0.5f;
    /// <summary>Seconds after the ceiling starts to come down until Ravida and Raverav stand up.</summary>
    const float CeilingLoweringDuration = 35;
    /// <summary>A frame that is late by less than this, in seconds, does not delay the next clip: it is scheduled as if the frame had been on time.</summary>
    const double MaxFrameDelay = 0.1;
    static readonly string[] roomSounds = ["neon-signs", "bar-room-tone"];

    [Singleton] public static VodizuvMusicController main;

    public IVodizuvLyrics lyricsInterface;
    /// <summary>Whether the song follows the clock of the audio device. Otherwise it follows <see cref="Clock.Time"/>.</summary>
    public bool useDspTiming = true;
    /// <summary>
    /// Seconds between scheduling a clip and hearing it. A clip's length should not be below this,
    /// because the next clip is scheduled only after the current one has started.
    /// </summary>
    public float audioSchedulingLeadTime = 2;
    public readonly SoundSource[] sources = new SoundSource[2];
    /// <summary>Index in <see cref="sources"/> of the current clip.</summary>
    public int flip;
    public VodizuvMusicEvent ev, nextEv;
    public VodizuvVerse verse;
    public string selectedOption;
    public int activeOption;
    public bool didHoldSecret, optionsVisible;

    /// <summary>
    /// The clip last loaded into each source. GetPosition takes the start time from here when the
    /// audio clock is not used, and PlayIfStillLoaded checks whether a delayed start is still
    /// wanted.
    /// </summary>
    readonly VodizuvMusicEvent[] loaded = new VodizuvMusicEvent[2];
    double creationTime;
    bool isSinging;

    public bool singing
    {
        get => isSinging;
        // MainMenu gets each change too, so set the property and not the field.
        private set => isSinging = MainMenu.IsSongPlaying = value;
    }

    public static bool isRunning => main.Exists() && main.singing;

    double CurrentTime => useDspTiming ? Mixer.Time : Clock.Time;

    protected override void Create()
    {
        creationTime = Mixer.Time;
        lyricsInterface = VodizuvLyrics.Create();
        lyricsInterface.SetActive(false);
    }

    protected override void Start()
    {
        for (int i = 0; i < sources.Length; i++) AudioManager.main.SetMixerGroup(sources[i] = Add<SoundSource>());
        ParseClipsXml();
        ParseSongLyrics();
        ParseTimingXml();
        // These names come from the clip events in the XML: RunEvents triggers them when the clip
        // reaches their time.
        EventManager.AddEventListener("clear-lyrics", OnClearLyrics);
        EventManager.AddEventListener("sing-bridge", OnSingBridge);
    }

    protected override void OnDisabled() => singing = false;

    // ---- script methods

    public void StartSong() => StartSongFrom(StartFrom.Start);
    public void StartSongFromVerse() => StartSongFrom(StartFrom.Verse);
    public void StartSongFromChoice() => StartSongFrom(StartFrom.Choice);
    public void StartSongFromChorus() => StartSongFrom(StartFrom.Chorus);

    public void StartSongFromEnd()
    {
        LogUtils.WithTime("start from end");
        StartSongFrom(StartFrom.End);
    }

    void StartSongFrom(StartFrom from)
    {
        // A second song at the same time would share flip, ev and nextEv with the first. The flag
        // stays set until the ceiling is down, so calls are ignored until then too.
        if (!singing) StartCoroutine(Sing(from));
    }

    // ---- song

    IEnumerator<Wait> Sing(StartFrom from)
    {
        // An audio clock that has not moved since Create is not running, and waits that depend on
        // it would never end. The song then follows Clock.Time.
        if (Mixer.Time == creationTime) useDspTiming = false;
        LogUtils.WithTime("dsp time: " + Mixer.Time);
        SetDebugState("start");
        Layer.Enable(Layer.Dialog);
        lyricsInterface.SetActive(true);
        lyricsInterface.StartSong();
        singing = true;
        // Not awaited: it runs beside the song until isFadingStopped is set below.
        StartCoroutine(AlphaUpdate());
        AudioEventManager.main.FadeOut(roomSounds, from == StartFrom.Start ? 1f / 24 : 0);

        var song = StartCoroutine(Perform(from));
        yield return song.Settled;
        // The failure is in the log. The scene has to go on without the rest of the song.
        if (song.Failure != null) ClearTexts();

        if (BarCeiling.main.OrNull() is { elevated: true } ceiling) ceiling.Lower();
        SetDebugState("lower-ceiling");
        yield return Wait.Seconds(CeilingLoweringDuration);

        // Set only after the wait, so that the last lyrics have time to fade out.
        isFadingStopped = true;
        GameStateManager.SetGameVar("lower-room-heard-song", true);
        BlockingManager.main.Queue("@PartyStands");
        singing = false;
        lyricsInterface.EndSong();
        lyricsInterface.SetActive(false);
        // PlayerChoice locks the input after each choice and releases it at the next one. No
        // choice follows the last verse, so the lock ends here.
        InputManager.Release();
        AudioEventManager.main.FadeIn(roomSounds, 0.125f);
        Layer.Disable(Layer.Dialog);
        Subtitler.main.LocAndShowCaptionAfterDelay(3, "[air conditioner hums]", "Captions.json|58");
        SetDebugState("song over");
    }

    IEnumerator<Wait> Perform(StartFrom from)
    {
        if (from == StartFrom.Start)
        {
            ReadyNextEvent("intro");
            yield return StartCoroutine(WaitForNextEventStart());
            Subtitler.main.LocAndShowCaptionAfterDelay(15, "[Vodizuv and Derado play <i>The Slow Lamp Waltz</i>]", "Captions.json|59");
            yield return StartCoroutine(WaitUntilReadyForOptions());
        }
        // Start and Choice let the player choose verse 1, Verse sings "verse-1-1" without asking,
        // and Chorus skips the verse. All four go on with chorus-1, while End goes straight to
        // chorus-3.
        if (from is StartFrom.Start or StartFrom.Choice) yield return StartCoroutine(Verse("verse-1"));
        if (from == StartFrom.Verse) yield return StartCoroutine(VerseNoOptions("verse-1-1"));
        if (from != StartFrom.End)
        {
            yield return StartCoroutine(Chorus("chorus-1"));
            yield return StartCoroutine(Verse("verse-2"));
            yield return StartCoroutine(Chorus("chorus-2"));
            yield return StartCoroutine(Verse("verse-3"));
        }
        yield return StartCoroutine(Chorus("chorus-3"));
        yield return StartCoroutine(WaitUntilReadyForOptions());
    }

    /// <summary>Removes the options and lyrics that a failed song has left on the screen.</summary>
    void ClearTexts()
    {
        optionsVisible = false;
        lyricsInterface.ClearOptions();
        OnClearLyrics();
    }

    IEnumerator<Wait> Verse(string name)
    {
        SetDebugState("verse " + name);
        SetVerse(name);
        yield return StartCoroutine(PlayerChoice());
        yield return StartCoroutine(WaitForNextEventTime());
        // Not the parameter: PlayerChoice has replaced the verse, for example "verse-1" with
        // "verse-1-1".
        yield return StartCoroutine(PlayWithLyrics(verse.name));
        yield return StartCoroutine(WaitForNextEventTime());
    }

    IEnumerator<Wait> VerseNoOptions(string name)
    {
        SetDebugState("verse no opt " + name);
        SetVerse(name);
        yield return StartCoroutine(PlayWithLyrics(name));
        yield return StartCoroutine(WaitForNextEventTime());
    }

    IEnumerator<Wait> Chorus(string name)
    {
        SetDebugState("chorus");
        SetVerse(name);
        yield return StartCoroutine(PlayWithLyrics(name));
        // Does not wait for nextEventTime, so the next options can appear while the chorus is
        // still playing. PlayerChoice schedules the first loop when that time comes.
        yield return StartCoroutine(WaitUntilReadyForOptions());
    }

    IEnumerator<Wait> PlayWithLyrics(string name)
    {
        ReadyNextEvent(name);
        yield return StartCoroutine(WaitForNextEventStart());
        // Comes after the wait because that ends with PlayNextEvent, and ShowLyrics needs the new
        // ev and flip.
        ShowLyrics(name);
    }

    // ---- clips

    void ReadyNextEvent(string name)
    {
        var next = new VodizuvMusicEvent(GetMusicClip(name) ?? throw new InvalidOperationException("No clip named " + name));
        double currentTime = CurrentTime;
        // If the next clip is due at 110, a frame at 110.03 counts as 110, which keeps the beat. A
        // frame at 110.3 is too late for that and counts as it is.
        if (ev != null && currentTime >= ev.nextEventTime && currentTime < ev.nextEventTime + MaxFrameDelay) currentTime = ev.nextEventTime;
        next.realStartTime = currentTime + audioSchedulingLeadTime;
        // Leaves out the lead time on purpose, because the next clip adds its own. With a lead of
        // 2 and a length of 10, a clip scheduled at 100 starts at 102; the next one is scheduled
        // at 110 and starts at 112, exactly 10 seconds later.
        next.nextEventTime = currentTime + next.music.GetLength();
        LogUtils.WithTime($"{(useDspTiming ? "with dsp timing, next event sched for: " : "without dsp timing, next event sched: ")}{next.realStartTime}");

        int otherIndex = 1 - flip;
        var source = sources[otherIndex];
        source.clip = next.music.clip;
        // The source may hold a loop that was scheduled but has not become current, if the player
        // chose an option in the meantime. The new clip takes its place.
        source.Stop();
        nextEv = loaded[otherIndex] = next;
        // The audio device starts the clip itself at the exact time. Without its clock, a delayed
        // call starts it.
        if (useDspTiming) source.PlayAt(next.realStartTime);
        else StartCoroutine(TimeUtils.Delay(() => PlayIfStillLoaded(otherIndex, next), audioSchedulingLeadTime, false));
    }

    void PlayIfStillLoaded(int sourceIndex, VodizuvMusicEvent expectedEvent)
    {
        // The delayed call is not cancelled when another clip takes over the source, so an
        // outdated one has to be recognised here.
        if (loaded[sourceIndex] == expectedEvent) sources[sourceIndex].Play();
    }

    /// <summary>Makes the scheduled clip the current one.</summary>
    public void PlayNextEvent()
    {
        // Afterwards ev is again the event in loaded[flip], on which UpdateEvent relies. The empty
        // nextEv lets PlayerChoice schedule another loop.
        ev = nextEv;
        flip = 1 - flip;
        nextEv = null;
    }

    IEnumerator<Wait> WaitForNextEventStart()
    {
        SetDebugState("wait for next event start");
        while (CurrentTime < nextEv.realStartTime)
        {
            // Until the new clip starts, this still serves the previous one, with its lyrics,
            // events and dances.
            UpdateEvent();
            yield return null;
        }
        PlayNextEvent();
    }

    IEnumerator<Wait> WaitForNextEventTime()
    {
        SetDebugState("wait for next event time");
        // No clip has played yet if the first song starts at the choice, so there is nothing to
        // wait for.
        if (ev == null) yield return null;
        else
            while (CurrentTime < ev.nextEventTime)
            {
                UpdateEvent();
                yield return null;
            }
    }

    /// <summary>Waits for the clip's <see cref="VodizuvMusicEvent.readyForOptionsTime"/>, or for its end if that comes first.</summary>
    IEnumerator<Wait> WaitUntilReadyForOptions()
    {
        SetDebugState("wait until ready for options");
        while (GetPosition(flip) < ev.readyForOptionsTime && !HasEnded(flip))
        {
            UpdateEvent();
            yield return null;
        }
    }

    /// <summary>Returns the playback position in seconds.</summary>
    float GetPosition(int sourceIndex) => useDspTiming ? sources[sourceIndex].time : loaded[sourceIndex] is { } musicEvent ? MathF.Max((float)(Clock.Time - musicEvent.realStartTime), 0) : 0;
    /// <summary>
    /// Without the audio clock this uses the length of the current clip, so sourceIndex has to be
    /// flip.
    /// </summary>
    bool HasEnded(int sourceIndex) => useDspTiming ? !sources[sourceIndex].IsPlaying : GetPosition(sourceIndex) >= ev.music.clip.length;

    void UpdateEvent()
    {
        if (ev == null) return;
        UpdateKaraoke(false);
        ev.RunEvents(GetPosition(flip));
    }

    // ---- options

    IEnumerator<Wait> PlayerChoice()
    {
        SetDebugState("await player choice");
        lyricsInterface.ShowOptions(verse, OnSelectOption, lyricsVisible);
        optionsVisible = true;
        // Has to follow ShowOptions, because the view ignores buttons that are not yet enabled.
        lyricsInterface.HighlightOption(activeOption = 0);
        InputManager.Release();
        selectedOption = null;
        for (int loopCount = 0; selectedOption == null;)
        {
            UpdateEvent();
            // At most one step per frame: a scheduled loop becomes current at its start time, or,
            // if none is scheduled, the next one is scheduled when the current clip reaches
            // nextEventTime. The count starts anew at each choice.
            if (nextEv != null && CurrentTime >= nextEv.realStartTime) PlayNextEvent();
            else if (ev != null && nextEv == null && CurrentTime >= ev.nextEventTime) ReadyNextEvent(ChooseLoop(++loopCount));
            yield return null;
        }
        InputManager.Lock();
        SetDebugState("got player choice");
        optionsVisible = false;
        // The labels keep their text until they have faded out.
        yield return Wait.Seconds(OptionsFadeDuration);
        lyricsInterface.ClearOptions();
        // The name "verse-1-1" gives the parts "verse", "1" and "1", so the variable
        // lower-room-song-verse-1 gets the value "1".
        string[] parts = selectedOption.Split('-');
        GameStateManager.SetGameVar("lower-room-song-verse-" + parts[1], parts[2]);
        SetVerse(selectedOption);
    }

    string ChooseLoop(int loopCount)
    {
        // Loops 1 to 39 of a choice are random. The hidden one needs a 40th, and didHoldSecret
        // then rules it out for later verses too.
        if (loopCount < HiddenLoopNumber || didHoldSecret) return "hold-" + SharedRandom.Range(1, 4);
        didHoldSecret = true;
        return "hold-hidden";
    }

    void OnSelectOption(string name)
    {
        // A subtitle of the lyrics has no end time and could otherwise still be there during the
        // choice's fade.
        if (!LocManager.main.IsEnglish) Subtitler.main.ClearLoc();
        selectedOption = name;
    }

    // ---- gamepad

    public void OnGamepadSelect(Vector2 direction) => OnGamepadCycle(-direction.Y);
    public void OnGamepadScroll(Vector2 direction) => OnGamepadCycle(-direction.Y);

    public void OnGamepadCycle(float direction)
    {
        // Stops at both ends instead of wrapping: from 2, another step forward stays at 2. A
        // positive Y arrives here as a negative direction and so leads to a lower index.
        activeOption = Math.Clamp(activeOption + (direction < 0 ? -1 : 1), 0, 2);
        lyricsInterface.HighlightOption(activeOption);
    }

    public void OnGamepadAction() => lyricsInterface.Choose(activeOption);

    public void OnGamepadEnable()
    {
        lyricsInterface.OnGamepadEnable();
        // The view has just highlighted option 0. Without this, OnGamepadAction could choose a
        // different option from the highlighted one.
        activeOption = 0;
    }

    public void OnGamepadDisable() => lyricsInterface.OnGamepadDisable();

    static void SetDebugState(string state) => DebugManager.Set("song-ctl-state", state);
}
