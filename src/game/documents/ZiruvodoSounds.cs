/*
 * Plays one-shot sounds through the AudioManager and drives four looping sources by volume and
 * pitch. Other code writes target volumes into public fields, as the die does for spin and strain,
 * and UpdateFeedbackSounds moves the loops' levels towards them. Its step is scaled by
 * Clock.Delta, so it is meant to run once per frame. StartAudioSources has to come first, because
 * it gives the sources their clips.
 */
using Clv;

namespace Ziruvodo;

/// <summary>Sounds of the documents: single sounds, and four loops for sliding, bending pages, spinning and strain.</summary>
public class ZiruvodoSounds : VexelBehavior
{
    /// <summary>Change of a loop's volume (0 to 1) per second.</summary>
    const float VolumeSpeed = 8;

    public static ZiruvodoSounds main;

    public Sound shiftClip, shiftLoopClip, pageTapClip, pageLoopClip, spinLoopClip, stressLoopClip;
    public Sound[] pageFlipClips = [], spinClips = [];
    public float shiftVolume = 1, shiftLoopVolume = 1, pageTapVolume = 1, pageLoopVolume = 1, pageFlipVolume = 1, spinVolume = 1, spinLoopVolume = 1, stressLoopVolume = 1;
    public float spinFeedbackPitch = 1, stressFeedbackPitch = 1;
    public float spinSoundCooldown = 0.25f;

    /// <summary>Targets for the volumes of the loops. The viewer and the documents set them.</summary>
    public float shiftVelocity, flipFeedbackVolume, spinFeedbackVolume, stressFeedbackVolume;

    SoundSource shiftSource, flipSource, spinSource, stressSource;
    float shiftFeedback, flipFeedback, spinFeedback, stressFeedback;
    /// <summary>
    /// Negative infinity lets the first spin sound pass the cooldown, whatever the clock shows.
    /// </summary>
    double lastSpinSoundTime = double.NegativeInfinity;

    protected override void Create()
    {
        main = this;
        // The order of the sources on the node decides their roles. Further sources are ignored;
        // with fewer than four, all four fields stay null.
        if (node.GetAll<SoundSource>() is [var shift, var flip, var spin, var stress, ..]) (shiftSource, flipSource, spinSource, stressSource) = (shift, flip, spin, stress);
    }

    public void StartAudioSources()
    {
        StartLoop(shiftSource, shiftLoopClip);
        StartLoop(flipSource, pageLoopClip);
        StartLoop(spinSource, spinLoopClip);
        StartLoop(stressSource, stressLoopClip);

        // The loop starts at volume 0 and keeps running, so later only its volume has to change.
        static void StartLoop(SoundSource source, Sound loop)
        {
            (source.clip, source.loop, source.volume) = (loop, true, 0);
            source.Play();
        }
    }

    public void StopAudioSources()
    {
        foreach (var source in (SoundSource[])[shiftSource, flipSource, spinSource, stressSource]) source.Stop();
    }

    public void UpdateFeedbackSounds()
    {
        // The sign of the velocity is only a direction, so sliding either way is equally loud.
        UpdateLoop(shiftSource, ref shiftFeedback, MathF.Abs(shiftVelocity), shiftLoopVolume);
        UpdateLoop(flipSource, ref flipFeedback, flipFeedbackVolume, pageLoopVolume);
        UpdateLoop(spinSource, ref spinFeedback, spinFeedbackVolume, spinLoopVolume);
        UpdateLoop(stressSource, ref stressFeedback, stressFeedbackVolume, stressLoopVolume);
        (spinSource.pitch, stressSource.pitch) = (spinFeedbackPitch, stressFeedbackPitch);

        static void UpdateLoop(SoundSource source, ref float level, float targetLevel, float maxVolume)
        {
            // At a speed of 8, a level needs 1/8 = 0.125 seconds from 0 to 1, which avoids abrupt
            // jumps.
            level = Motion.MoveTowards(level, targetLevel, VolumeSpeed * Clock.Delta);
            source.volume = level * maxVolume;
        }
    }

    public void PlayShiftSound() => Play(shiftClip, shiftVolume);
    public void PlayPageTapSound() => Play(pageTapClip, pageTapVolume);
    public void PlayFlipSound() => PlayRandomSound(pageFlipClips, pageFlipVolume);

    /// <summary>
    /// The number must not be negative. The same number selects the same clip: with 3 clips, 7
    /// gives clip 1. Calls during the cooldown are dropped and do not prolong it.
    /// </summary>
    public void PlaySpinSound(int random)
    {
        if (Clock.Time - lastSpinSoundTime < spinSoundCooldown || spinClips.Length == 0) return;
        lastSpinSoundTime = Clock.Time;
        Play(spinClips[random % spinClips.Length], spinVolume);
    }

    public static void PlayRandomSound(Sound[] clips, float volume)
    {
        if (clips.Length > 0) Play(clips[SharedRandom.Range(0, clips.Length)], volume);
    }

    static void Play(Sound clip, float volume) => AudioManager.main.OrNull()?.PlayOneShot(clip, volume);
}
