/*
 * Raises the bell and derives the motion of its surroundings from bellPosition. Update moves the
 * bell first, because the swing, the chains and the gears are computed from its new position. The
 * flow of the drops depends on time instead, and dries up by its own countdown. Restart and
 * SnapBellToTop only set the state; the nodes follow in the next Update.
 */
namespace Clv;

/// <summary>The diving bell that brings guests up from the river. It drips on the way.</summary>
public class RestaurantDivingBell : VexelBehavior
{
    public float spinSpeed = 0.4f, spinAmplitude = 8;
    public float wobbleSpeed = 1.3f, wobbleAmplitude = 4, motionDecay = 4;
    public float platformWobble = 0.1f;
    public float weightWobbleSpeed = 1.7f, weightWobbleAmplitude = 9;
    /// <summary>Flow of the drops, when dry and fresh out of the water.</summary>
    public Vector2 dropFlowRange = new(0, 1);
    public float dropFlowDecay = 14;
    public float bellRestPosition, bellSubmergedPosition = -5;
    public float bellAcceleration = 0.1f, bellSpeed = 0.16f;
    /// <summary>Degrees that each gear turns while the bell rises.</summary>
    public float winchGear1Factor = 1080, winchGear2Factor = -2160;

    public Node bell, drops, pivot, platform, platformTarget, leftChain, rightChain, leftChainTarget, rightChainTarget, winchGear1, winchGear2;
    public Node[] weights = [];

    /// <summary>0 below, 1 at the top.</summary>
    public float bellPosition;
    public float bellVelocity, dropFlowTime;
    public RestaurantSwingAmplitude swingAmplitude;
    public Vector3 platformInitialPosition;
    Renderer dropsRenderer, leftChainRenderer, rightChainRenderer;

    protected override void Create()
    {
        // The bell starts at its maximum speed instead of accelerating from rest.
        bellVelocity = bellSpeed;
        platformInitialPosition = platform.LocalPosition;
        dropFlowTime = dropFlowDecay;
        (dropsRenderer, leftChainRenderer, rightChainRenderer) = (drops.GetInChildren<Renderer>(), leftChain.GetInChildren<Renderer>(), rightChain.GetInChildren<Renderer>());
    }

    protected override void Start() => EventManager.AddEventListener("snap-bell-to-top", SnapBellToTop);

    // ---- script methods

    public void Restart() => (bellPosition, dropFlowTime) = (0, dropFlowDecay);
    /// <summary>Puts the bell at the top. Its velocity is reset, because it would carry the bell further.</summary>
    public void SnapBellToTop() => (bellPosition, bellVelocity) = (1, 0);

    // ---- update

    protected override void Update()
    {
        RestaurantSway.main.Recalculate();
        MoveBell();
        // The second argument stays 0 for the lower half of the way and then grows to 1: a
        // position of 0.75 gives 0.5.
        swingAmplitude.Step(motionDecay, Math.Clamp((bellPosition - 0.5f) / 0.5f, 0, 1));
        SwingBell();
        UpdateDrops();
        UpdateChains();
        // At the default factors, the whole rise turns the first gear three times and the second
        // six times the other way.
        winchGear1.LocalEuler = new Vector3(0, bellPosition * winchGear1Factor, 0);
        winchGear2.LocalEuler = new Vector3(0, bellPosition * winchGear2Factor, 0);
    }

    void MoveBell()
    {
        bellPosition = Maths.AccelerateTowards(bellPosition, 1, ref bellVelocity, bellAcceleration, bellSpeed);
        // With the default heights, position 0 gives -5, 0.5 gives -2.5 and 1 gives 0. The clamp
        // keeps the bell between the two heights.
        bell.LocalPosition = new Vector3(0, 0, bellSubmergedPosition + Math.Clamp(bellPosition, 0, 1) * (bellRestPosition - bellSubmergedPosition));
        // Triggers in each frame that the bell is at the top, not just on arrival, so listeners
        // must cope with repeats.
        if (bellPosition == 1) EventManager.TriggerEvent("bell-retracted");
    }

    void SwingBell()
    {
        double t = Clock.Time;
        bell.LocalEuler = new Vector3(0, 0, spinAmplitude * MathF.Sin(t * spinSpeed));
        var (sin, cos) = MathF.SinCos(t * wobbleSpeed);
        // The swing is twice as wide about x as about y: 8 and 4 degrees at the default amplitude,
        // before damping.
        var swing = new Vector3(2 * sin, cos, 0) * wobbleAmplitude;
        pivot.LocalEuler = swing * swingAmplitude.motionDamped;
        // The platform tilts against the swing, by a tenth of it at the default factor. This tilt
        // is not damped.
        platform.LocalEuler = -swing * platformWobble;
        // Resets the height, which the world position below keeps. Without this, the platform
        // would carry over its height from the previous frame.
        platform.LocalPosition = platformInitialPosition;
        var target = platformTarget.Position;
        platform.Position = new Vector3(target.X, platform.Position.Y, target.Z);
        // The phases are spread over half a turn, so the weights don't swing in step: four weights
        // start at 0, 45, 90 and 135 degrees. An empty array skips the loop, and with it the
        // division by its length.
        for (int i = 0; i < weights.Length; i++)
        {
            (sin, cos) = MathF.SinCos((float)i / weights.Length * MathF.PI + t * weightWobbleSpeed);
            weights[i].LocalEuler = new Vector3(sin, cos, 0) * (weightWobbleAmplitude * swingAmplitude.motionDamped);
        }
    }

    void UpdateDrops()
    {
        // Set anew in each frame, so that the drops keep their world direction while the bell
        // turns.
        drops.Forward = Axis.Up;
        dropFlowTime = Motion.MoveTowards(dropFlowTime, 0, Clock.Delta);
        // Falls linearly from the range's Y to its X: at the defaults, the flow is 0.5 after 7 of
        // the 14 seconds.
        dropsRenderer.material.Set("_Flow", dropFlowRange.X + Math.Clamp(dropFlowTime / dropFlowDecay, 0, 1) * (dropFlowRange.Y - dropFlowRange.X));
    }

    void UpdateChains()
    {
        // Here the parent is turned, not the chain itself, because the chain slides along the
        // parent's z axis below.
        TransformUtils.LookAt(leftChain.Parent, leftChainTarget.Position, Axis.Right, 90);
        TransformUtils.LookAt(rightChain, rightChainTarget.Position, -Axis.Right, 90);
        // Both chains are clipped at the height of the right target.
        float endHeight = rightChainTarget.Position.Y;
        leftChainRenderer.material.Set("_ClipBottom", endHeight);
        rightChainRenderer.material.Set("_ClipBottom", endHeight);
        // Shifts the chain by the bell's distance from its rest position: -5 at the bottom with
        // the default heights, 0 at the top.
        TransformUtils.SetLocalPositionZ(leftChain, bell.LocalPosition.Z - bellRestPosition);
    }
}
