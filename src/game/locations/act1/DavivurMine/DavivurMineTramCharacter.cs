namespace Clv;

/// <summary>Somebody who stands on the tram: leans against its speed, gives way to its tilt, and looks where it is going.</summary>
public class DavivurMineTramCharacter : VexelBehavior
{
    const float TiltSmoothing = 1;

    public DavivurMineTram tram;
    public Node chassis;
    /// <summary>How much of all this shows.</summary>
    public float weight;
    /// <summary>Of the chassis: the rise of its right side that tilts somebody entirely.</summary>
    public float maxTilt = 1;
    public float velocityFactor = 0.1f;
    public float lookDirectionBias;
    /// <summary>So far from the goal one looks straight ahead.</summary>
    public float lookDirectionThreshold = 2;
    public float lookDirectionSmoothing = 0.5f;
    /// <summary>Clips that lean from one side to the other, looking either way.</summary>
    public string animationForwardName = "", animationBackwardName = "";
    public ClipState tiltForwardState, tiltBackwardState;
    public float deltaVelocity, lastTramVelocity, dampedVelocity;
    /// <summary>From -1, towards the ends a, c and e, to 1.</summary>
    public float lookTime, dampedLookTime;

    readonly Noise1 idleNoise = Waves.FromSamples(-1, 1);
    float velocityChange, lookChange;

    protected override void Start()
    {
        tiltForwardState = Prepare(animationForwardName);
        tiltBackwardState = Prepare(animationBackwardName);
    }

    ClipState Prepare(string clip)
    {
        var state = myAnimation.GetRequiredClip(clip);
        state.layer = 50;
        state.weight = 0.5f;
        state.speed = 0;
        state.enabled = true;
        return state;
    }

    protected override void LateUpdate()
    {
        if (Clock.Delta == 0) return;
        deltaVelocity = tram.velocity - lastTramVelocity;
        lastTramVelocity = tram.velocity;
        dampedVelocity = Maths.DampedSpring(dampedVelocity, deltaVelocity / Clock.Delta, ref velocityChange, TiltSmoothing);
        float tilt = 0.5f - chassis.Right.Y / maxTilt * 0.5f + dampedVelocity * velocityFactor + idleNoise.Cosine(Clock.Time * 0.1f) * 0.05f;
        tiltForwardState.normalizedTime = tiltBackwardState.normalizedTime = tilt;

        lookTime = lookDirectionBias + Math.Clamp(tram.idealVelocity / lookDirectionThreshold, -1, 1);
        dampedLookTime = Maths.DampedSpring(dampedLookTime, lookTime, ref lookChange, lookDirectionSmoothing);
        float ahead = dampedLookTime / 2 + 0.5f;
        tiltForwardState.weight = ahead * weight;
        tiltBackwardState.weight = (1 - ahead) * weight;
    }
}
