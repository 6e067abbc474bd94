/*
 * Sets the pan and volume of the humming each frame, depending on the state. Normally both come
 * from the panner. Once an ending fade has started, the sound is centred and its volume follows
 * the time since the last StartFade call, whatever the panner says. In each state, the glow of the
 * flashlight raises the volume by a fraction.
 */
namespace Clv;

/// <summary>The humming of the night shift. It gets a little louder in the light of the flashlight.</summary>
public class ExchangeSkeletonBoatHum : VexelBehavior
{
    public enum State { Normal, EndingFadeIn, EndingFadeOut }

    /// <summary>Intensity of the glow at which the humming is loudest.</summary>
    const float FullGlowIntensity = 0.45f;
    const float FadeInDuration = 15, FadeOutDuration = 20;

    public ExchangeFlashlightGlow glow;
    public float flashlightVolumeBump = 0.2f, flashlightVolumeBumpEnding = 0.2f, endingMaxVolume = 0.6f;
    public SoundSource source;
    public PanSoundByScreenPosition panner;
    public State state;
    public double fadeStartTime;

    protected override void Create()
    {
        source = myAudioSource;
        panner = Get<PanSoundByScreenPosition>();
    }

    public void EndingFadeIn() => StartFade(State.EndingFadeIn);
    public void EndingFadeOut() => StartFade(State.EndingFadeOut);

    void StartFade(State next) => (state, fadeStartTime) = (next, Clock.Time);

    protected override void Update()
    {
        float glowFraction = Math.Clamp(glow.targetIntensity / FullGlowIntensity, 0, 1), elapsed = Clock.Since(fadeStartTime);
        source.pan = state == State.Normal ? panner.calculatedPan : 0;
        // With the default values, a full glow lifts the end of the fade-in from 0.6 to 0.6 * 1.2
        // = 0.72. The fade-out starts from endingMaxVolume, not from the current volume, so it
        // joins without a jump only after the 15 seconds of the fade-in.
        source.volume = state switch
        {
            State.EndingFadeIn => endingMaxVolume * Math.Clamp(elapsed / FadeInDuration, 0, 1) * (1 + glowFraction * flashlightVolumeBumpEnding),
            State.EndingFadeOut => endingMaxVolume * (1 - Math.Clamp(elapsed / FadeOutDuration, 0, 1)) * (1 + glowFraction * flashlightVolumeBumpEnding),
            _ => panner.calculatedVolume * (1 + glowFraction * flashlightVolumeBump),
        };
    }
}
