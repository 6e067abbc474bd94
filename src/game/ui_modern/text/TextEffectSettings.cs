namespace Clv.UI.Modern;

/// <summary>Settings for the effects of all texts.</summary>
public static class TextEffectSettings
{
    static bool enabled = true;

    public static Action enabledStateChanged = delegate { };
    /// <summary>Set by the location in which the hypnosis takes place.</summary>
    public static float hypnosisIntensity;
    /// <summary>Whether the teletype effect scatters glyphs further and mirrors some of them. Applies to texts when they are laid out.</summary>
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
