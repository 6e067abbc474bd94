/*
 * Alternates between hammering and idling, with one timer for each phase. Update counts down the
 * current timer, switches phase at zero, and blends the strike clip in or out over the idle layer.
 * OnHammerStrike adds the sound, depending on that blend.
 */
namespace Clv;

/// <summary>Hammers a few strokes, and then pauses.</summary>
public class DistillerySkeletonCarpenter : VexelBehavior
{
    /// <summary>Duration of a stroke in seconds.</summary>
    public const float hammerDuration = 1.666667f;

    public ClipState idle, strike;
    public bool hammering;
    public float hammerTimeout, idleTimeout, strikeWeightVelocity;
    public List<Sound> strikeSounds = [];

    protected override void Start()
    {
        idle = myAnimation.GetOrAddClip("SkeletonHammerIdle");
        strike = myAnimation.GetOrAddClip("SkeletonHammerStrike");
        strike.Layer = 1;
    }

    protected override void Update()
    {
        if (hammering)
        {
            hammerTimeout = MathF.Max(hammerTimeout - Clock.Delta, 0);
            if (hammerTimeout == 0)
            {
                hammering = false;
                idleTimeout = 1 + 4 * SharedRandom.Value;
            }
        }
        else
        {
            idleTimeout = MathF.Max(idleTimeout - Clock.Delta, 0);
            if (idleTimeout == 0) StartHammering();
        }
        // The velocity is kept between frames, so the blend stays smooth when the phase changes
        // midway.
        strike.Weight = Maths.AccelerateTowards(strike.Weight, hammering ? 1 : 0, ref strikeWeightVelocity, 4, 2);
    }

    void StartHammering()
    {
        hammering = true;
        // The cast gives whole strokes: a random value of 0.5 makes 3 strokes, or 5 seconds, less
        // 0.5. Ending early lets the clip fade before another stroke begins.
        hammerTimeout = (int)(1 + 4 * SharedRandom.Value) * hammerDuration - 0.5f;
        strike.NormalizedTime = 0;
        strike.Enabled = true;
        strike.Weight = 0;
    }

    public void OnHammerStrike()
    {
        // Keeps strokes silent while the clip is barely visible.
        if (strike.Weight >= 0.2f) myAudioSource.PlayOnce(SharedRandom.Pick(strikeSounds));
    }
}
