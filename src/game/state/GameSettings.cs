namespace Clv;

/// <summary>What the player prefers, kept in one file beside the saves.</summary>
public partial class GameSettings
{
    static GameSettings instance;
    public static bool Exists => instance != null;
    public static GameSettings main => instance ??= new GameSettings();

    public Epoch epoch;
    public string textSpeed = "Steady";
    public float volume = 0.7f;
    public bool console;
    public int vSyncCount;
    public bool captions;
    public bool enableGamepad = true;
    public bool keyboardAsGamepad;
    public bool enableRumble = true;
    public bool logging;
    public int loggingMask = -1;
    public int textSize;
    public bool isDirectX;
    public bool invertMouse;
    public bool downsample;
    /// <summary>Empty until one was chosen.</summary>
    public string language = "";
    public bool captionAutoAdvance = true;
    /// <summary>-1 leaves it to the platform.</summary>
    public int targetFrameRate = -1;
    public bool reducedTextEffects;
    public bool onscreenMainMenuButton = true;
    public int lastSaveSlot;
    public float brightness;
    public bool enableTextEffects { get; set; } = true;
    public bool languageChosen;

    public static readonly SortedDictionary<string, int> textSpeedOptions = new(StringComparer.Ordinal) { ["Drowsy"] = 1, ["Steady"] = 2, ["Sudden"] = 4 };
    public static readonly SortedDictionary<string, int> textSizeOptions = new(StringComparer.Ordinal) { ["Bug"] = -2, ["Cat"] = -1, ["Human"] = 0, ["Lion"] = 1, ["Mammoth"] = 2 };
    public static readonly int[] frameRateOptions = [-1, 30, 40, 50, 60];
    public static bool busyLoading, settingsLoaded;

    public static void Init() { }
    public static void LoadSettings() { }
    public static IEnumerator<Wait> AsyncLoadSettings() { yield break; }
    public static void SaveSettings() { }
    public static void DeleteSettingsFile() { }
    public static void SetDefaultSettings() { }
    public static void ApplyLanguageSettings() { }
    public static void ApplyTextSpeedSetting() { }
    public static void ApplyTextSizeSetting() { }
    public static void ApplyVSyncSettings() { }
    public static void TryResolutionChange(int width, int height, bool fullScreen, Action callback) { }
    public static string GetSystemInfo() => "";
}
