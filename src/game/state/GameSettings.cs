namespace Clv;

/// <summary>What the player prefers, kept in one file beside the saves.</summary>
public partial class GameSettings
{
    static GameSettings instance;
    public static bool Exists => instance != null;

    /// <summary>A game that was started in the middle reads its settings when somebody first asks.</summary>
    public static GameSettings main
    {
        get
        {
            if (instance != null) return instance;
            Init();
            if (!DuvavurozeVavu.singleSceneBuild) return instance;
            try
            {
                LoadSettings();
            }
            catch (BadDataException failure)
            {
                Log.Error($"{failure.Message}: {failure.InnerException?.Message}");
            }
            return instance;
        }
    }

    public string textSpeed;
    public float volume;
    /// <summary>Turns the debug facility on.</summary>
    public bool console;
    public int vSyncCount;
    public bool captions;
    public bool enableGamepad;
    public bool keyboardAsGamepad;
    public bool enableRumble;
    public bool logging;
    public int loggingMask;
    public int textSize;
    public bool isDirectX;
    public bool invertMouse;
    public bool downsample;
    /// <summary>Only the Classic style has them.</summary>
    public bool usesDownsampling => downsample && epoch == Epoch.Classic;
    /// <summary>Empty until one was chosen.</summary>
    public string language;
    public bool captionAutoAdvance;
    /// <summary>-1 leaves it to the platform.</summary>
    public int targetFrameRate = -1;
    public bool reducedTextEffects;
    public bool onscreenMainMenuButton;
    public int lastSaveSlot;
    public float brightness;
    public bool languageChosen => language != "";

    /// <summary>For who has not chosen.</summary>
    public static Epoch defaultEpoch = PlatformInfo.IsMobile ? Epoch.Modern : Epoch.Classic;
    /// <summary>Asked for on the command line: holds for this run, whatever the player has chosen.</summary>
    public static Epoch? epochOverride;
    /// <summary>What the player chose; it holds from the next start on.</summary>
    public Epoch preferredEpoch;
    /// <summary>The style in force.</summary>
    public Epoch epoch;

    public bool enableTextEffects
    {
        get;
        set => TextEffectSettings.effectsEnabled = field = value;
    }

    // By name, which is also the order of their values: a menu's choice is a place in the list.
    public static readonly SortedList<string, int> textSpeedOptions = new(StringComparer.Ordinal) { ["Drowsy"] = 1, ["Steady"] = 2, ["Sudden"] = 4 };
    public static readonly SortedList<string, int> textSizeOptions = new(StringComparer.Ordinal) { ["Bug"] = -2, ["Cat"] = -1, ["Human"] = 0, ["Lion"] = 1, ["Mammoth"] = 2 };
    public static readonly int[] frameRateOptions = [-1, 30, 40, 50, 60];

    /// <summary>The choice as a place in its list. What the list does not have shows as the usual one, and stays until the player chooses.</summary>
    public static int textSpeedIndex
    {
        get => Math.Max(textSpeedOptions.IndexOfKey(main.textSpeed), 0);
        set => main.textSpeed = value == textSpeedIndex ? main.textSpeed : textSpeedOptions.GetKeyAtIndex(value);
    }

    public static int textSizeIndex
    {
        get => textSizeOptions.IndexOfValue(main.textSize) is >= 0 and var index ? index : textSizeOptions.IndexOfKey("Human");
        set => main.textSize = value == textSizeIndex ? main.textSize : textSizeOptions.GetValueAtIndex(value);
    }

    public static void Init()
    {
        if (Exists) return;
        instance = new GameSettings();
        SetDefaultSettings();
        ApplyTextSizeSetting();
    }

    public static void SetDefaultSettings()
    {
        main.preferredEpoch = defaultEpoch;
        main.textSpeed = "Steady";
        main.volume = 0.7f;
        main.vSyncCount = PlatformInfo.IsConsole ? 1 : 0;
        main.console = main.captions = main.keyboardAsGamepad = main.logging = main.invertMouse = main.downsample = false;
        main.enableGamepad = main.enableRumble = main.captionAutoAdvance = main.onscreenMainMenuButton = main.enableTextEffects = true;
        main.loggingMask = -1;
        main.textSize = main.lastSaveSlot = 0;
        main.language = "";
        main.brightness = 0;
        ApplyEpoch();
        ApplyTextSpeedSetting();
        ApplyVSyncSettings();
    }

    // ---- what takes effect elsewhere

    public static void ApplyLanguageSettings()
    {
        if (!LocManager.main.Exists()) throw new InvalidOperationException("tried to apply language settings but loc manager is null");
        if (main.languageChosen && !LocManager.main.languages.Exists(l => l.name == main.language))
        {
            Log.Warning($"There is no language \"{main.language}\": the player is asked again");
            main.language = "";
        }
        LocManager.main.activeLanguage = LocManager.main.GetLanguageByName(main.languageChosen ? main.language : LanguageNames.English);
    }

    /// <summary>The older style cannot write from right to left. It has letters of its own, the other one has those of the system.</summary>
    static bool ClassicSuits => (main.languageChosen ? main.language : UserID.GetProfileLanguage()) != LanguageNames.Arabic;
    static bool ModernSuits => Fonts.Has(Fonts.Default, 'A');
    public static bool CanChooseEpoch => ClassicSuits && ModernSuits && !PlatformInfo.IsMobile;

    /// <summary>Only when the settings are read: what is on screen cannot change its style.</summary>
    static void ApplyEpoch()
    {
        main.epoch = ClassicSuits ? epochOverride ?? main.preferredEpoch : Epoch.Modern;
        if (main.epoch == Epoch.Modern && !ModernSuits) main.epoch = Epoch.Classic;
    }

    public static void ApplyTextSpeedSetting() => TextSettings.speed = textSpeedOptions[main.textSpeed];

    public static void ApplyTextSizeSetting()
    {
        GraphicsManager.Downsample(main.usesDownsampling);
        TextSettings.Rescale(main.textSize);
        InputManager.main.OrNull()?.LoadCursorImages();
    }

    public static void ApplyVSyncSettings()
    {
        Devices.Display.VSync = main.vSyncCount > 0;
        ApplyFrameRate();
    }

    /// <summary>Whoever wants only every second frame of the display gets no more than those.</summary>
    public static void ApplyFrameRate()
    {
        int rate = main.targetFrameRate > 0 ? main.targetFrameRate : 60;
        Devices.Display.FrameRate = main.vSyncCount > 1 ? Math.Min(rate, 60 / main.vSyncCount) : rate;
    }
}
