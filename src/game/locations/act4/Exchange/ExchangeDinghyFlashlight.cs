namespace Clv;

public enum ExchangeDinghyFlashlightMode { Fallback, Relative, Absolute, Scripted, Dynamic }

/// <summary>Raverav's flashlight in the boat. The player aims it at points outside the boat.</summary>
public partial class ExchangeDinghyFlashlight : VexelBehavior
{
    /// <summary>After a press of this many seconds the flashlight follows the pointer faster.</summary>
    const float HoldDelay = 0.25f;
    /// <summary>Smoothing time of the arm during a long press, in seconds.</summary>
    const float QuickAimSmoothTime = 0.2f;
    /// <summary>Smoothing time of the arm otherwise, in seconds.</summary>
    const float SlowAimSmoothTime = 0.5f;
    /// <summary>Smoothing time of the light when it is switched, in seconds.</summary>
    const float FadeSmoothTime = 0.025f;

    [Singleton] public static ExchangeDinghyFlashlight main;

    public Spotlight spotlight;
    public Light dinghyLight, bouncedLight;
    public GlowSprite flashlightGlow, flashlightGlowBack, flashlightGlowBackReflected, flashlightGlowReflected;
    public Node flashlightBulb;
    /// <summary>Targets of the modes Absolute, Scripted, Relative and Fallback, and <see cref="finalTarget"/>, which shows the resulting position.</summary>
    public Node target, scriptedTarget, relativeTarget, fallbackTarget, finalTarget;
    public Node upperarm, forearm, wrist;
    /// <summary>The flashlight, and two nodes beside it: its rest rotation in the hand, and the exact rotation towards the target.</summary>
    public Node flashlight, flashlightForwardBase, flashlightForwardExact;
    public float flashlightMaxAngle, flashlightShakeSpeed, flashlightShakeAmplitude;
    /// <summary>Targets are kept at least this far from Raverav, in metres.</summary>
    public float flashlightMinRadius;
    /// <summary>Points further upstream of the camera's focus than this, in metres, count as behind the boat.</summary>
    public float absoluteCutoff;
    public Vector3 flashlightLookahead;
    /// <summary>Range of the light in metres, when it points at the camera and when it points away.</summary>
    public Vector2 spotlightRange;

    public Vector3 targetPosition;
    public ExchangeDinghyFlashlightMode flashlightMode;
    public bool power, phasingOut;
    public float intensity, glare, timeOff;
    public Node dynamicTarget;

    MarinerPose pose;
    FlashlightGrip grip;
    Renderer bulb;
    float directionDamped = 0.5f, pitchDamped, directionVelocity, pitchVelocity, intensityVelocity;
    float spotlightIntensity, dinghyIntensity, bouncedIntensity, targetSide, pressTimeout;
    bool targetClose;

    /// <summary>Whether the boat may move. Stays true from Raverav's climb ashore on, so that the boat can follow her.</summary>
    public bool IsLit => power || phasingOut;
    public float GlareDistance => spotlightRange.Y + (spotlightRange.X - spotlightRange.Y) * Math.Clamp(glare, 0, 1);

    static ExchangeDinghy Dinghy => ExchangeDinghy.main;
    /// <summary>The node that moves along the river with the camera.</summary>
    static Node CameraFocus => Camera.Main.node.Parent.Parent;

    protected override void Create()
    {
        grip = new FlashlightGrip(flashlight, flashlightForwardBase, flashlightForwardExact);
        bulb = flashlightBulb.Get<Renderer>();
        (spotlightIntensity, dinghyIntensity, bouncedIntensity) = (spotlight.intensity, dinghyLight.intensity, bouncedLight.intensity);
        SetupAnimations();
    }

    protected override void OnEnabled() => SetupAnimations();

    protected override void Start()
    {
        EventManager.AddEventListener("dinghy-flashlight-on", TurnOn);
        EventManager.AddEventListener("dinghy-flashlight-off", TurnOff);
    }

    public virtual void SetupAnimations() => pose = new MarinerPose(myAnimation);

    // ---- script methods

    public void TurnOn() => power = true;
    public void TurnOff() => power = false;

    public void Toggle()
    {
        power = !power;
        GameStateManager.SetGameVar("temp:flashlight-on", power, true);
    }

    public void SetScriptedTarget(string name)
    {
        if (Stage.Find("/" + name) is { } found) SetScriptedTarget(found);
    }

    public void SetScriptedTarget(Node newTarget)
    {
        scriptedTarget = newTarget;
        flashlightMode = newTarget.Exists() ? ExchangeDinghyFlashlightMode.Scripted : ExchangeDinghyFlashlightMode.Fallback;
    }

    public void ClearScriptedTarget() => SetScriptedTarget((Node)null);

    /// <summary>Fades out the lights in the boat during the climb ashore, from 0 to 1. They never come back.</summary>
    public void PhaseOut(float t)
    {
        phasingOut = true;
        dinghyLight.intensity = (1 - t) * dinghyIntensity;
        bouncedLight.intensity = (1 - t) * bouncedIntensity;
        ShowGlows(1 - t);
    }

    void ShowGlows(float strength)
    {
        foreach (var glow in (ReadOnlySpan<GlowSprite>)[flashlightGlow, flashlightGlowBack, flashlightGlowBackReflected, flashlightGlowReflected]) glow.intensity = strength;
    }

    // ---- aiming

    /// <summary>Whether a point lies so far behind the boat that the flashlight no longer follows it.</summary>
    public bool IsBehind(Vector3 point) => CameraFocus.PointToLocal(point).Z > absoluteCutoff;

    protected override void Update()
    {
        if (phasingOut) return;
        timeOff = power ? 0 : timeOff + Clock.Delta;
        targetPosition = MoveOffBoat(GetAimedPosition());
        var dinghy = Dinghy.node;
        var toTarget = (targetPosition - dinghy.Position).Normalized();
        var horizontal = GeometryUtils.Orthogonal(toTarget);
        float pitch = Rotations.Angle(horizontal, toTarget) * (dinghy.PointToLocal(targetPosition).Y < 0 ? -1 : 1);
        float side = Vector3.Dot(horizontal, GeometryUtils.Orthogonal(dinghy.Right)) < 0 ? -1 : 1;
        float direction = Math.Clamp(0.5f + 0.5f * side * Rotations.Angle(horizontal, GeometryUtils.Orthogonal(dinghy.Forward)) / 180, 0, 1);

        pressTimeout = Pointer.pressed ? pressTimeout + Clock.Delta : 0;
        float smoothTime = pressTimeout > HoldDelay ? QuickAimSmoothTime : SlowAimSmoothTime;
        pitchDamped = Maths.DampedSpring(pitchDamped, pitch, ref pitchVelocity, smoothTime, 360, Clock.Delta);
        directionDamped = Maths.DampedSpring(directionDamped, direction, ref directionVelocity, smoothTime, 1, Clock.Delta);
        glare = Math.Clamp(-Vector3.Dot(GeometryUtils.Orthogonal(flashlight.Forward), GeometryUtils.Orthogonal(Camera.Main.node.Forward)), 0, 1);
        pose.Apply(directionDamped, Dinghy.wobbleMariner);
    }

    Vector3 GetAimedPosition() => flashlightMode switch
    {
        ExchangeDinghyFlashlightMode.Relative => relativeTarget.Position,
        ExchangeDinghyFlashlightMode.Absolute when !IsBehind(target.Position) => target.Position,
        ExchangeDinghyFlashlightMode.Scripted when scriptedTarget.Exists() => scriptedTarget.Position,
        ExchangeDinghyFlashlightMode.Dynamic when dynamicTarget.Exists() => dynamicTarget.Position,
        _ => fallbackTarget.Position,
    };

    /// <summary>Moves a target close to Raverav out to <see cref="flashlightMinRadius"/>, on the side from which it came. Otherwise the light would jump across the passengers.</summary>
    Vector3 MoveOffBoat(Vector3 point)
    {
        float radius = flashlightMinRadius;
        if (Vector3.Distance(point, node.Position) >= radius)
        {
            targetClose = false;
            return point;
        }
        var localPoint = Dinghy.node.PointToLocal(point);
        if (!targetClose) targetSide = localPoint.X < 0 ? -1 : 1;
        targetClose = true;
        float edge = targetSide * radius;
        localPoint.X = edge + (localPoint.X - edge) * MathF.Min(MathF.Abs(localPoint.Z) / radius, 1);
        var movedPoint = Dinghy.node.PointToWorld(localPoint);
        return movedPoint + (movedPoint - node.Position).Normalized() * (radius - Vector3.Distance(movedPoint, node.Position));
    }

    // ---- arm and light

    protected override void LateUpdate()
    {
        if (phasingOut) return;
        // The arms of the model hang down, so a negative pitch lifts them.
        upperarm.Rotate(Axis.Right, -pitchDamped / 4);
        forearm.Rotate(Axis.Right, -pitchDamped / 4);
        wrist.LocalRotation = Rotations.FromEuler(-pitchDamped / 2, 0, 0);

        flashlightForwardExact.LookAt(targetPosition);
        grip.Aim(flashlightMaxAngle, (pressTimeout > HoldDelay ? 10 : 2) * Clock.Delta);
        grip.Shake(flashlightShakeSpeed, flashlightShakeAmplitude);
        finalTarget.Position = targetPosition;
        var ahead = node.Position + flashlightLookahead;
        fallbackTarget.Position = ahead with { X = ahead.X / 2 };
        UpdateLights();
    }

    void UpdateLights()
    {
        intensity = Maths.DampedSpring(intensity, power ? 1 : 0, ref intensityVelocity, FadeSmoothTime);
        spotlight.intensity = intensity * spotlightIntensity;
        spotlight.distance = GlareDistance;
        SetIntensity(dinghyLight, intensity * dinghyIntensity);
        SetIntensity(bouncedLight, intensity * bouncedIntensity);
        ShowGlows(intensity);
        bulb.material.Set("_Albedo", intensity);
        var glowPosition = flashlightGlow.node.Position;
        flashlightGlowReflected.node.Position = glowPosition with { Y = -2 * glowPosition.Y };
    }

    static void SetIntensity(Light light, float strength)
    {
        light.intensity = strength;
        light.enabled = strength > 0;
    }
}
