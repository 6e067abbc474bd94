/*
 * Plays the short sounds of the interface through a source that stays outside audioSourcePool, so
 * GetAudioSource never hands it to a scene sound. Create calls CreateInterfaceSource once, and the
 * static methods then pass their clip, volume and time of last play to PlayWithCooldown. They do
 * nothing while there is no manager.
 */
namespace Clv;

// Hover, click and dismiss sounds share one source. Each has a cooldown.
public partial class AudioManager
{
    const float InterfaceVolume = 0.25f;

    public Sound optionHoverClip, optionClickClip, optionDismissClip;
    public float optionHoverVolume = 1, optionClickVolume = 1, optionDismissVolume = 1;
    public float hoverCooldown = 0.125f, clickCooldown = 0.125f, dismissCooldown = 0.125f;
    double lastHoverTime, lastClickTime, lastDismissTime;
    SoundSource interfaceEffectsSource;

    /// <summary>
    /// Needs menuMixerGroup, so Create sets that first. Clips already assigned are kept; the others
    /// are looked up by name.
    /// </summary>
    void CreateInterfaceSource()
    {
        interfaceEffectsSource = Add<SoundSource>();
        interfaceEffectsSource.volume = InterfaceVolume;
        interfaceEffectsSource.group = menuMixerGroup;
        optionHoverClip ??= Resources.Find<Sound>("Hover");
        optionClickClip ??= Resources.Find<Sound>("Click");
        optionDismissClip ??= Resources.Find<Sound>("Dismiss");
        // Prepare the clips now, so that the first click is heard in time.
        foreach (var clip in (Sound[])[optionHoverClip, optionClickClip, optionDismissClip]) clip?.Prepare();
    }

    public void PlayOneShot(Sound clip, float volume = 1) => interfaceEffectsSource.PlayOnce(clip, volume);

    /// <summary>Fingers cannot hover, so touch makes no hover sound.</summary>
    public static void PlayHoverSound()
    {
        if (!Pointer.enabled || Pointer.continuous) PlayVibrateSound();
    }

    /// <summary>
    /// Plays the hover clip without the pointer check, and shares the hover cooldown with
    /// PlayHoverSound.
    /// </summary>
    public static void PlayVibrateSound() => main.OrNull()?.PlayWithCooldown(main.optionHoverClip, main.optionHoverVolume, main.hoverCooldown, ref main.lastHoverTime);
    public static void PlayClickSound() => main.OrNull()?.PlayWithCooldown(main.optionClickClip, main.optionClickVolume, main.clickCooldown, ref main.lastClickTime);
    public static void PlayDismissSound() => main.OrNull()?.PlayWithCooldown(main.optionDismissClip, main.optionDismissVolume, main.dismissCooldown, ref main.lastDismissTime);

    /// <summary>
    /// Drops a sound that comes too soon. Dropped calls do not extend the wait, as lastTime changes
    /// only on play: with a cooldown of 0.125 and a play at 10, a call at 10.1 is silent and one at
    /// 10.2 is heard.
    /// </summary>
    void PlayWithCooldown(Sound clip, float volume, float cooldown, ref double lastTime)
    {
        if (Clock.Time - lastTime <= cooldown) return;
        PlayOneShot(clip, volume);
        lastTime = Clock.Time;
    }
}
