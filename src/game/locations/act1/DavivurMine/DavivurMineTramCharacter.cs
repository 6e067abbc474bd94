namespace Clv;

/// <summary>A character on the tram, who leans with its acceleration and tilt, and looks towards its target.</summary>
public class DavivurMineTramCharacter : VexelBehavior
{
    /// <summary>Smooth time of the acceleration with which the character leans, in seconds.</summary>
    const float TiltSmoothTime = 1;

    public DavivurMineTram tram;
    public Node chassis;
    /// <summary>Weight of the leaning clips, 0 to 1.</summary>
    public float weight;
    /// <summary>Y component of the chassis' right vector at which the character leans as far as possible.</summary>
    public float maxTilt = 1;
    public float velocityFactor = 0.1f;
    public float lookDirectionBias;
    /// <summary>From this distance to the target on, in metres, the character looks as far to the side as possible.</summary>
    public float lookDirectionThreshold = 2;
    public float lookDirectionSmoothing = 0.5f;
    /// <summary>Clips that lean from one side to the other, one for each direction in which the character looks.</summary>
    public string animationForwardName = "", animationBackwardName = "";
    public ClipState tiltForwardState, tiltBackwardState;
    public float deltaVelocity, lastTramVelocity, dampedVelocity;
    /// <summary>Direction in which the character looks: -1 is towards the ends a, c and e, 1 towards b, d and f.</summary>
    public float lookTime, dampedLookTime;

    readonly Noise1 idleNoise = Waves.FromSamples(-1, 1);
    float leanVelocity, lookVelocity;

    protected override void Start()
    {
        tiltForwardState = PrepareClip(animationForwardName);
        tiltBackwardState = PrepareClip(animationBackwardName);
    }

    ClipState PrepareClip(string clip)
    {
        var state = myAnimation.GetRequiredClip(clip);
        state.Layer = 50;
        state.Weight = 0.5f;
        state.Speed = 0;
        state.Enabled = true;
        return state;
    }

    protected override void LateUpdate()
    {
        if (Clock.Delta == 0) return;
        deltaVelocity = tram.velocity - lastTramVelocity;
        lastTramVelocity = tram.velocity;
        dampedVelocity = Maths.DampedSpring(dampedVelocity, deltaVelocity / Clock.Delta, ref leanVelocity, TiltSmoothTime);
        float tilt = 0.5f - chassis.Right.Y / maxTilt * 0.5f + dampedVelocity * velocityFactor + idleNoise.Cosine(Clock.Time * 0.1f) * 0.05f;
        tiltForwardState.NormalizedTime = tiltBackwardState.NormalizedTime = tilt;

        lookTime = lookDirectionBias + Math.Clamp(tram.idealVelocity / lookDirectionThreshold, -1, 1);
        dampedLookTime = Maths.DampedSpring(dampedLookTime, lookTime, ref lookVelocity, lookDirectionSmoothing);
        float forwardWeight = dampedLookTime / 2 + 0.5f;
        tiltForwardState.Weight = forwardWeight * weight;
        tiltBackwardState.Weight = (1 - forwardWeight) * weight;
    }
}
