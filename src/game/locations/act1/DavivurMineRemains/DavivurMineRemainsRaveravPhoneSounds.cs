/*
 * Each frame, Update moves the sound to the telephone and turns the wave amplitude and the trance
 * into a pitch around 1 and the volume of the distorted tone.
 */
namespace Clv;

/// <summary>The telephone's dialling tone, which the waves and the trance distort.</summary>
public class DavivurMineRemainsRaveravPhoneSounds : VexelBehavior
{
    public Node phoneTransform;
    public SoundSource distortedDialTone;
    public DavivurMineRemainsWaves waves;
    public DavivurMineRemainsCellphone phone;
    public float timeScale = 32, ampMultiplier = 4, baseDistortionVolume = 0.1f;

    protected override void Update()
    {
        node.Position = phoneTransform.Position;
        float amplitude = waves.totalAmplitude, trance = phone.timeDamped;
        // Amplitudes up to 0.05 do not distort, and 0.25 gives a factor of (0.25 - 0.05) / 0.2 =
        // 1. This part fades as the trance grows and is gone at 0.125, where 8 * trance reaches 1.
        float waveDistortion = Math.Clamp(MathF.Abs(amplitude) - 0.05f, 0, 1) / 0.2f * MathF.Sin(waves.time * timeScale) * (1 - Math.Clamp(8 * trance, 0, 1));
        float tranceDistortion = 2 * trance * MathF.Sin(-0.5f * Clock.Time * trance * timeScale);
        myAudioSource.pitch = 1 + ampMultiplier * (waveDistortion + tranceDistortion);
        distortedDialTone.volume = amplitude * amplitude * baseDistortionVolume;
    }
}
