/*
 * Controls the flashlight, the arm that holds it and its lights, from the climb ashore onwards.
 * During the climb the caller passes a rising fraction to PhaseIn, which blends in the idle clip
 * and the lights; LateUpdate and the power switches do nothing until a fraction of 1 sets ashore.
 * After that LateUpdate eases weight towards weightTarget, and weight scales the clips, the angles
 * and the brightness. The target must be chosen before the angles are computed, and the angles
 * before AimArm turns the bones.
 */
namespace Clv;

/// <summary>Raverav's flashlight ashore. It points at what she looks at, otherwise at <see cref="defaultTarget"/>.</summary>
public class ExchangeFlashlight : VexelBehavior
{
    const int IdleLayer = 3000, WalkLayer = 20;
    /// <summary>Range of the light ashore, in metres.</summary>
    const float ShoreDistance = 20;

    [Singleton] public static ExchangeFlashlight main;

    /// <summary>Root bone of the arm with the flashlight.</summary>
    public Node mixingTransform;
    public Node flashlight, flashlightForwardBase, flashlightForwardExact;
    public Node cylinder, bulb;
    public GlowSprite nearGlow, farGlow;
    public Spotlight spotlight;
    public Light bouncedLight, focusedLight;
    public float flashlightMaxAngle, flashlightShakeSpeed, flashlightShakeAmplitude;
    /// <summary>Position of the bounced light relative to the flashlight; <see cref="bouncedCentering"/> then scales its distance from the middle of the river.</summary>
    public Vector3 bouncedDelta;
    public float bouncedCentering;
    /// <summary>Speed of aiming; 1 is normal.</summary>
    public float speedFactor = 1;
    public float bouncedLightRange = 20;
    public bool useExactRotation;
    public Node origin, target, defaultTarget;

    public bool ashore;
    public float pitch, yaw, pitchDamped, yawDamped, rangeDamped;

    CharacterPlatformMovement movement;
    CharacterPointOfInterest poi;
    ClipState idle, walk, run;
    FlashlightGrip grip;
    Renderer bulbRenderer, nearRenderer, farRenderer;
    /// <summary>
    /// Taken in Create from the four nearest ancestors of the flashlight, so a node inserted
    /// between them would shift which bones AimArm turns.
    /// </summary>
    Node wrist, lowerarm, upperarm, shoulder;
    float weight = 1, weightTarget = 1, weightVelocity, pitchVelocity, yawVelocity, rangeVelocity;
    /// <summary>
    /// Full brightness as set up in the scene, read in Create before PhaseIn or UpdateLights
    /// overwrites the lights.
    /// </summary>
    float spotlightIntensity, bouncedIntensity, focusedIntensity;

    protected override void Create()
    {
        movement = Get<CharacterPlatformMovement>();
        poi = Get<CharacterPointOfInterest>();
        grip = new FlashlightGrip(flashlight, flashlightForwardBase, flashlightForwardExact);
        (spotlightIntensity, bouncedIntensity, focusedIntensity) = (spotlight.intensity, bouncedLight.intensity, focusedLight.intensity);
        foreach (var part in (ReadOnlySpan<Node>)[cylinder, bulb, bouncedLight.node, focusedLight.node, nearGlow.node, farGlow.node]) part.IsActive = false;
        (wrist, lowerarm, upperarm, shoulder) = (flashlight.Parent, flashlight.Parent.Parent, flashlight.Parent.Parent.Parent, flashlight.Parent.Parent.Parent.Parent);
        rangeDamped = bouncedLightRange;
        (bulbRenderer, nearRenderer, farRenderer) = (bulb.Get<Renderer>(), nearGlow.node.Get<Renderer>(), farGlow.node.Get<Renderer>());
        idle = SetUpClip("RaveravIdleFlashlight", IdleLayer);
        walk = SetUpClip("RaveravWalkFlashlight", WalkLayer);
        run = SetUpClip("RaveravRunFlashlight", WalkLayer);
    }

    ClipState SetUpClip(string clip, int layer)
    {
        var state = myAnimation.GetRequiredClip(clip);
        (state.Layer, state.Speed) = (layer, 0);
        // With a speed of 0 the clip doesn't advance by itself; PhaseIn and UpdateArmClips copy
        // its time from the body. The bone limits it to the arm.
        state.AddBone(mixingTransform);
        return state;
    }

    // ---- script methods

    public void TurnOn() => SetPower(1);
    public void TurnOff() => SetPower(0);
    /// <summary>
    /// Works from the target, not from the eased weight, so a second press during a fade reverses
    /// it.
    /// </summary>
    public void Toggle() => SetPower(1 - weightTarget);

    void SetPower(float newWeight)
    {
        // Until she is ashore a call changes neither weightTarget nor the game variable.
        if (!ashore) return;
        weightTarget = newWeight;
        GameStateManager.SetGameVar("temp:flashlight-on", newWeight > 0, true);
    }

    public void SetSpeedFactor(string value) => SetSpeedFactor(Maths.ToFloat(value));
    public void SetSpeedFactor(float value) => speedFactor = value;
    public void SetBouncedRange(string value) => SetBouncedRange(Maths.ToFloat(value));
    public void SetBouncedRange(float value) => bouncedLightRange = value;
    public void UseExactRotation() => useExactRotation = true;
    public void UseProcessedRotation() => useExactRotation = false;

    /// <summary>Fades in the light during the climb ashore, from 0 to 1. At 1 the flashlight is ready for use.</summary>
    public void PhaseIn(float t)
    {
        // The active state of the bounced light serves as the mark that this has been done, so the
        // parts are switched on at the first fraction above 0.
        if (t > 0 && !bouncedLight.node.IsActive)
        {
            foreach (var part in (ReadOnlySpan<Node>)[bouncedLight.node, focusedLight.node, nearGlow.node, farGlow.node]) part.IsActive = true;
            idle.Enabled = true;
        }
        // Both weight and weightTarget are still 1 here, as SetPower had no effect before, so
        // LateUpdate carries on at full strength without a new fade.
        if (t >= 1)
        {
            cylinder.IsActive = bulb.IsActive = ashore = true;
            weightTarget = 1;
            idle.Enabled = walk.Enabled = run.Enabled = true;
            poi.manual = false;
        }
        // Begins at the range of the light in the boat to avoid a jump: from 40 metres, a fraction
        // of 0.5 gives 30. The boat's flashlight must therefore still exist when this runs.
        float startDistance = ExchangeDinghyFlashlight.main.GlareDistance;
        spotlight.distance = startDistance + Math.Clamp(t, 0, 1) * (ShoreDistance - startDistance);
        bouncedLight.intensity = t * bouncedIntensity;
        focusedLight.intensity = t * focusedIntensity;
        nearGlow.intensity = farGlow.intensity = t;
        idle.Weight = t;
        idle.NormalizedTime = movement.idleState.NormalizedTime;
    }

    // ---- update

    protected override void LateUpdate()
    {
        if (!ashore) return;
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, 100);
        nearGlow.intensity = farGlow.intensity = weight;
        bulbRenderer.material.Set("_Albedo", weight);
        UpdateArmClips();
        // Chosen anew each frame, so a target assigned from elsewhere is overwritten here.
        target = poi.currentPoi.OrNull() ?? defaultTarget;
        UpdateAngles();
        AimArm();
        UpdateLights();
    }

    /// <summary>Plays the clips of the arm in step with those of the body.</summary>
    void UpdateArmClips()
    {
        foreach (var (armClip, bodyClip) in (ReadOnlySpan<(ClipState, ClipState)>)[(idle, movement.idleState), (walk, movement.walkState), (run, movement.runState)])
        {
            armClip.Weight = bodyClip.Weight * weight;
            armClip.NormalizedTime = bodyClip.NormalizedTime;
        }
        bool isActive = weight > 0;
        // The state of the idle clip stands for all three clips and both glow renderers, which are
        // switched only when the weight reaches or leaves 0.
        if (isActive != idle.Enabled) idle.Enabled = walk.Enabled = run.Enabled = farRenderer.enabled = nearRenderer.enabled = isActive;
    }

    void UpdateAngles()
    {
        var toTarget = target.Position - origin.Position;
        var horizontal = (toTarget with { Y = 0 }).Normalized();
        float side = Vector3.Dot(horizontal, GeometryUtils.Orthogonal(origin.Right)) < 0 ? -1 : 1;
        float down = origin.PointToLocal(target.Position).Y < 0 ? 1 : -1;
        // Yaw is positive to the right and reaches 1 at 90 degrees: a target 45 degrees to the
        // right gives 0.5 at full weight. Pitch works alike and is positive downwards. With the
        // light off both go to 0, which takes the extra turn out of the arm.
        yaw = side * weight * Math.Clamp(Rotations.Angle(horizontal, GeometryUtils.Orthogonal(origin.Forward)) / 90, 0, 1);
        pitch = down * weight * Math.Clamp(Rotations.Angle(horizontal, toTarget.Normalized()) / 90, 0, 1);
        // A speed of 1 gives 0.3, and 0 gives 1. Speeds above 1 don't shorten this any further,
        // but still raise the rate passed to grip.Aim.
        float smoothTime = 1 - 0.7f * Math.Clamp(speedFactor, 0, 1);
        pitchDamped = Maths.DampedSpring(pitchDamped, pitch, ref pitchVelocity, smoothTime);
        yawDamped = Maths.DampedSpring(yawDamped, yaw, ref yawVelocity, smoothTime);
    }

    /// <summary>Turns the whole arm towards the target.</summary>
    void AimArm()
    {
        float down = 30 * pitchDamped, sideways = 30 * yawDamped;
        wrist.LocalRotation = Rotations.FromEuler(0, 0, sideways);
        // These three rotations are added to the pose already in the bones, so they rely on the
        // clips renewing it each frame. The wrist is set outright instead.
        lowerarm.LocalRotation *= Rotations.FromEuler(down, 0, sideways);
        upperarm.LocalRotation *= Rotations.FromEuler(down, sideways, 0);
        shoulder.LocalRotation *= Rotations.FromEuler(0, sideways / 3, 0);

        // Once switched off, the exact node takes the rest rotation, so the grip is guided back to
        // rest while the light is still fading.
        if (weightTarget > 0) flashlightForwardExact.LookAt(target.Position);
        else flashlightForwardExact.LocalRotation = flashlightForwardBase.LocalRotation;
        grip.Aim(flashlightMaxAngle, 5 * speedFactor * Clock.Delta);
        // Replaces the result of grip.Aim, and so bypasses its angle limit and the shake.
        if (useExactRotation) flashlight.Rotation = flashlightForwardExact.Rotation;
        else grip.Shake(flashlightShakeSpeed, flashlightShakeAmplitude);
    }

    void UpdateLights()
    {
        // The reset has to come before the scaling. Otherwise the factor would apply again each
        // frame: with 0.5, an X of 10 would become 5, then 2.5.
        bouncedLight.node.LocalPosition = bouncedDelta;
        var bouncedPosition = bouncedLight.node.Position;
        bouncedLight.node.Position = bouncedPosition with { X = bouncedPosition.X * bouncedCentering };
        spotlight.intensity = weight * spotlightIntensity;
        bouncedLight.intensity = weight * bouncedIntensity;
        bouncedLight.range = rangeDamped = Maths.AccelerateTowards(rangeDamped, bouncedLightRange, ref rangeVelocity, 3);
        // Is 1 when she faces the camera and 0 when she stands sideways or turns away; 60 degrees
        // off gives 0.5.
        float facingCamera = Math.Clamp(-Vector3.Dot(node.Forward, GeometryUtils.Orthogonal(Camera.Main.node.Forward)), 0, 1);
        focusedLight.intensity = facingCamera * weight * focusedIntensity;
    }
}
