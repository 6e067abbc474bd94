/*
 * Starts three loops and reshapes them in each Update: slow noise moves the wind's volume and
 * pitch, and the bird's distance crossfades the two pads. A repeating phase triggers Flap, with
 * flapHit as a latch against repeats. RozozeOverworldWind also writes windVolume, which scales the
 * noise.
 */
namespace Clv;

/// <summary>Sounds of the flight: the wind, wing beats, and one of two sequences of chords, depending on the distance from this node.</summary>
public class RozozeOverworldSounds : VexelBehavior
{
    const float WindSpeed = 0.005f, InnerRadius = 15, PadFadeSpeed = 0.1f;

    [Singleton] public static RozozeOverworldSounds main;

    public Node bird;
    public float windVolume = 1, padVolume = 1, outerPadVolume = 1, outerPadPitch = 1;
    public float flapVolume = 1, flapPitch = 1, flapTimescale = 1, flapTimephase;
    public Sound windClip, padClip, outerPadClip, flapClip;
    /// <summary>Two sounds that alternate.</summary>
    public Sound[] flapClips = [];
    public int flapClipFlipFlop;
    public Noise1 windNoise;
    public PlayingSound windSound, padSound, outerPadSound, flapSound;
    public bool flapHit;
    /// <summary>0 near this node, 1 further away.</summary>
    public float padBlend, padBlendTarget;

    protected override void Start()
    {
        windNoise = new Noise1(64);
        windSound = AudioManager.PlayClip(windClip, true, windVolume);
        padSound = AudioManager.PlayClip(padClip, true, padVolume);
        outerPadSound = AudioManager.PlayClip(outerPadClip, true, padVolume);
        // Flap indexes 0 and 1, so with fewer than two clips the single one fills both places.
        if (flapClips.Length < 2) flapClips = [flapClip, flapClip];
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[muffled wings beating]", "Captions.json|38");
    }

    protected override void Update()
    {
        float wind = Math.Clamp(windNoise.Cubic(Clock.Time * WindSpeed), 0, 1);
        // Even a lull keeps a quarter of the volume. Noise of 0.4 gives 0.55 of windVolume and a
        // pitch of 0.85.
        windSound.Volume = (0.25f + 0.75f * wind) * windVolume;
        windSound.Pitch = 0.75f + 0.25f * wind;

        padBlendTarget = Vector3.Distance(bird.Position, node.Position) <= InnerRadius ? 0 : 1;
        // A full crossfade takes 10 seconds, and a change of mind halfway continues from the
        // current blend.
        padBlend = Motion.MoveTowards(padBlend, padBlendTarget, PadFadeSpeed * Clock.Delta);
        padSound.Volume = (1 - padBlend) * padVolume;
        outerPadSound.Volume = padBlend * outerPadVolume;
        outerPadSound.Pitch = outerPadPitch;

        float phase = Clock.Cycle(-5 * flapTimescale / MathF.Tau, 1) - flapTimephase;
        // Brings the phase back into 0 to 1 after the subtraction: -0.3 becomes 0.7.
        phase -= MathF.Floor(phase);
        // With a positive flapTimescale the phase falls from 1 to 0. The flap comes as it drops
        // below 0.1, and the latch opens again above 0.9 after the wrap, so many frames in the low
        // range still give one flap.
        if (phase < 0.1f && !flapHit)
        {
            flapHit = true;
            Flap();
        }
        if (phase > 0.9f) flapHit = false;
    }

    public void Flap()
    {
        // The flip-flop holds the index played last; starting from 0, the first flap plays clip 1.
        flapSound = AudioManager.PlayClip(flapClips[1 - flapClipFlipFlop], false, flapVolume);
        flapSound.Pitch = flapPitch;
        flapClipFlipFlop = 1 - flapClipFlipFlop;
        StartCoroutine(Gamepad.AnimateVibrations([0, 0.4f, 0], [0.1f, 0.3f, 0], [0.5f, 0.1f, 0.2f], false));
    }
}
