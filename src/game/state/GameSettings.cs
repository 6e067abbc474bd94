namespace Clv;

/// <summary>The player's settings, stored in a file beside the saves.</summary>
public partial class GameSettings
{
    static GameSettings instance;
    public static bool Exists => instance != null;

    /// <summary>Created on first use. If the game was started in a single scene, this also reads the settings file.</summary>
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

    public const float DefaultVolume = 0.7f;

    public string textSpeed;
    public float volume;
    /// <summary>Turns debug mode on.</summary>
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
    /// <summary>Only the Classic style supports it.</summary>
    public bool UsesDownsampling => downsample && epoch == Epoch.Classic;
    /// <summary>Empty: the player still has to choose one.</summary>
    public string language;
    public bool captionAutoAdvance;
    /// <summary>In frames per second. -1 stands for the default of 60.</summary>
    public int targetFrameRate = -1;
    /// <summary>Classic only: texts use the reduced effects of their <see cref="TextData"/>. Can only be changed in the settings file.</summary>
    public bool reducedTextEffects;
    public bool onscreenMainMenuButton;
    public int lastSaveSlot;
    public float brightness;
    public bool languageChosen => language != "";

    /// <summary>The style for players who have not chosen one.</summary>
    public static Epoch DefaultEpoch = PlatformInfo.IsMobile ? Epoch.Modern : Epoch.Classic;
    /// <summary>Set by a command line option. Overrides the player's choice for this run.</summary>
    public static Epoch? EpochOverride;
    /// <summary>The player's choice, or the default. Takes effect at the next start.</summary>
    public Epoch PreferredEpoch;
    /// <summary>The style in use.</summary>
    public Epoch epoch;

    public bool enableTextEffects
    {
        get;
        set => TextEffectSettings.effectsEnabled = field = value;
    }

    /// <summary>Sorted by name, which is also the order of the values, because menus refer to the choices by index.</summary>
    public static readonly SortedList<string, int> textSpeedOptions = new(StringComparer.Ordinal) { ["Drowsy"] = 1, ["Steady"] = 2, ["Sudden"] = 4 };
    public static readonly SortedList<string, int> textSizeOptions = new(StringComparer.Ordinal) { ["Bug"] = -2, ["Cat"] = -1, ["Human"] = 0, ["Lion"] = 1, ["Mammoth"] = 2 };
    public static readonly int[] frameRateOptions = [-1, 30, 40, 50, 60];

    /// <summary>The index of the current choice in <see cref="textSpeedOptions"/>.</summary>
    public static int TextSpeedIndex
    {
        get => Math.Max(textSpeedOptions.IndexOfKey(main.textSpeed), 0);
        set => main.textSpeed = value == TextSpeedIndex ? main.textSpeed : textSpeedOptions.GetKeyAtIndex(value);
    }

    /// <summary>The index of the current choice in <see cref="textSizeOptions"/>. A size that is not in the list counts as "Human", but stays until the player chooses another.</summary>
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
        main.PreferredEpoch = DefaultEpoch;
        main.textSpeed = "Steady";
        main.volume = DefaultVolume;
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

    // ---- apply

    public static void ApplyLanguageSettings()
    {
        if (!LocManager.main.Exists()) throw new InvalidOperationException("tried to apply language settings but loc manager is null");
        if (main.languageChosen && !LocManager.main.languages.Exists(l => l.name == main.language))
        {
            Log.Warning($"settings.clv: there is no language \"{main.language}\", so the player has to choose one");
            main.language = "";
        }
        LocManager.main.activeLanguage = LocManager.main.GetLanguageByName(main.languageChosen ? main.language : LanguageNames.English);
    }

    /// <summary>The Classic style cannot display right-to-left text.</summary>
    static bool SupportsClassic => (main.languageChosen ? main.language : UserID.GetProfileLanguage()) != LanguageNames.Arabic;
    /// <summary>The Modern style needs a font of the system, while the Classic style has its own.</summary>
    static bool SupportsModern => Fonts.Has(Fonts.Default, 'A');
    public static bool CanChooseEpoch => SupportsClassic && SupportsModern && !PlatformInfo.IsMobile;

    /// <summary>Only called when settings are reset or read: the interface cannot change its style while it is on screen.</summary>
    static void ApplyEpoch()
    {
        main.epoch = SupportsClassic ? EpochOverride ?? main.PreferredEpoch : Epoch.Modern;
        if (main.epoch == Epoch.Modern && !SupportsModern) main.epoch = Epoch.Classic;
    }

    public static void ApplyTextSpeedSetting() => TextSettings.speed = textSpeedOptions[main.textSpeed];

    public static void ApplyTextSizeSetting()
    {
        GraphicsManager.Downsample(main.UsesDownsampling);
        TextSettings.Rescale(main.textSize);
        InputManager.main.OrNull()?.LoadCursorImages();
    }

    public static void ApplyVSyncSettings()
    {
        Devices.Display.UsesVSync = main.vSyncCount > 0;
        ApplyFrameRate();
    }

    /// <summary>A <see cref="vSyncCount"/> of 2 limits the frame rate to 30.</summary>
    public static void ApplyFrameRate()
    {
        int rate = main.targetFrameRate > 0 ? main.targetFrameRate : 60;
        Devices.Display.FrameRate = main.vSyncCount > 1 ? Math.Min(rate, 60 / main.vSyncCount) : rate;
    }
}
