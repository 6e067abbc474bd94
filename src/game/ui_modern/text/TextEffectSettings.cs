namespace Clv.UI.Modern;

/// <summary>What steers the effects of all texts at once.</summary>
public static class TextEffectSettings
{
    static bool enabled = true;

    public static Action enabledStateChanged = delegate { };
    /// <summary>Written every frame by the place that hypnotises.</summary>
    public static float hypnosisIntensity;
    /// <summary>Letters of the teletype are scattered and mirrored.</summary>
    public static bool teletypeGlitched;

    public static bool effectsEnabled
    {
        get => enabled;
        set
        {
            enabled = value;
            enabledStateChanged();
        }
    }

    public static void ClearDelegates() => enabledStateChanged = delegate { };
}
