namespace Clv;

public enum ExchangeDinghyFlashlightMode { Fallback, Relative, Absolute, Scripted, Dynamic }

/// <summary>Raverav's flashlight in the boat. The player says where it points; nobody is dazzled on board.</summary>
public partial class ExchangeDinghyFlashlight : VexelBehavior
{
    const float Held = 0.25f, Quick = 0.2f, Calm = 0.5f, FadeTime = 0.025f;

    [Singleton] public static ExchangeDinghyFlashlight main;

    public Spotlight spotlight;
    public Light dinghyLight, bouncedLight;
    public GlowSprite flashlightGlow, flashlightGlowBack, flashlightGlowBackReflected, flashlightGlowReflected;
    public Node flashlightBulb;
    /// <summary>What it may point at, and where it does.</summary>
    public Node target, scriptedTarget, relativeTarget, fallbackTarget, finalTarget;
    public Node upperarm, forearm, wrist;
    /// <summary>Beside the flashlight: how it lies in the hand, and how it would have to.</summary>
    public Node flashlight, flashlightForwardBase, flashlightForwardExact;
    public float flashlightMaxAngle, flashlightShakeSpeed, flashlightShakeAmplitude;
    /// <summary>Nearer than this nothing is lit.</summary>
    public float flashlightMinRadius;
    /// <summary>What lies nearer to the camera than this is behind the boat.</summary>
    public float absoluteCutoff;
    public Vector3 flashlightLookahead;
    /// <summary>How far it shines when it points at the camera, and when it does not.</summary>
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

    /// <summary>From the climb on the light is hers, and the boat follows it.</summary>
    public bool isLit => power || phasingOut;
    public float glareDistance => spotlightRange.Y + (spotlightRange.X - spotlightRange.Y) * Math.Clamp(glare, 0, 1);

    static ExchangeDinghy Dinghy => ExchangeDinghy.main;
    /// <summary>Goes along the river with the camera.</summary>
    static Node View => Camera.Main.node.Parent.Parent;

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

    // ---- by name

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

    public void SetScriptedTarget(Node goal)
    {
        scriptedTarget = goal;
        flashlightMode = goal.Exists() ? ExchangeDinghyFlashlightMode.Scripted : ExchangeDinghyFlashlightMode.Fallback;
    }

    public void ClearScriptedTarget() => SetScriptedTarget((Node)null);

    /// <summary>She takes it along, from 0 to 1; it never comes back on board.</summary>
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

    // ---- where it points

    /// <summary>What lies behind the boat is not lit.</summary>
    public bool IsBehind(Vector3 point) => View.PointToLocal(point).Z > absoluteCutoff;

    protected override void Update()
    {
        if (phasingOut) return;
        timeOff = power ? 0 : timeOff + Clock.Delta;
        targetPosition = KeepClear(Wanted());
        var dinghy = Dinghy.node;
        var way = (targetPosition - dinghy.Position).Normalized();
        var along = GeometryUtils.Orthogonal(way);
        float pitch = Rotations.Angle(along, way) * (dinghy.PointToLocal(targetPosition).Y < 0 ? -1 : 1);
        float side = Vector3.Dot(along, GeometryUtils.Orthogonal(dinghy.Right)) < 0 ? -1 : 1;
        float direction = Math.Clamp(0.5f + 0.5f * side * Rotations.Angle(along, GeometryUtils.Orthogonal(dinghy.Forward)) / 180, 0, 1);

        pressTimeout = Pointer.pressed ? pressTimeout + Clock.Delta : 0;
        float time = pressTimeout > Held ? Quick : Calm;
        pitchDamped = Maths.DampedSpring(pitchDamped, pitch, ref pitchVelocity, time, 360, Clock.Delta);
        directionDamped = Maths.DampedSpring(directionDamped, direction, ref directionVelocity, time, 1, Clock.Delta);
        glare = Math.Clamp(-Vector3.Dot(GeometryUtils.Orthogonal(flashlight.Forward), GeometryUtils.Orthogonal(Camera.Main.node.Forward)), 0, 1);
        pose.Show(directionDamped, Dinghy.wobbleMariner);
    }

    Vector3 Wanted() => flashlightMode switch
    {
        ExchangeDinghyFlashlightMode.Relative => relativeTarget.Position,
        ExchangeDinghyFlashlightMode.Absolute when !IsBehind(target.Position) => target.Position,
        ExchangeDinghyFlashlightMode.Scripted when scriptedTarget.Exists() => scriptedTarget.Position,
        ExchangeDinghyFlashlightMode.Dynamic when dynamicTarget.Exists() => dynamicTarget.Position,
        _ => fallbackTarget.Position,
    };

    /// <summary>A point on board is moved out to the side on which it came near, so that the light does not jump over people's heads.</summary>
    Vector3 KeepClear(Vector3 point)
    {
        float radius = flashlightMinRadius;
        if (Vector3.Distance(point, node.Position) >= radius)
        {
            targetClose = false;
            return point;
        }
        var seen = Dinghy.node.PointToLocal(point);
        if (!targetClose) targetSide = seen.X < 0 ? -1 : 1;
        targetClose = true;
        float edge = targetSide * radius;
        seen.X = edge + (seen.X - edge) * MathF.Min(MathF.Abs(seen.Z) / radius, 1);
        var moved = Dinghy.node.PointToWorld(seen);
        return moved + (moved - node.Position).Normalized() * (radius - Vector3.Distance(moved, node.Position));
    }

    // ---- the arm and the light

    protected override void LateUpdate()
    {
        if (phasingOut) return;
        // Our arms hang down: to lift them is to turn them back.
        upperarm.Rotate(Axis.Right, -pitchDamped / 4);
        forearm.Rotate(Axis.Right, -pitchDamped / 4);
        wrist.LocalRotation = Rotations.FromEuler(-pitchDamped / 2, 0, 0);

        flashlightForwardExact.LookAt(targetPosition);
        grip.Turn(flashlightMaxAngle, (pressTimeout > Held ? 10 : 2) * Clock.Delta);
        grip.Shake(flashlightShakeSpeed, flashlightShakeAmplitude);
        finalTarget.Position = targetPosition;
        var ahead = node.Position + flashlightLookahead;
        fallbackTarget.Position = ahead with { X = ahead.X / 2 };
        Shine();
    }

    void Shine()
    {
        intensity = Maths.DampedSpring(intensity, power ? 1 : 0, ref intensityVelocity, FadeTime);
        spotlight.intensity = intensity * spotlightIntensity;
        spotlight.distance = glareDistance;
        Shine(dinghyLight, intensity * dinghyIntensity);
        Shine(bouncedLight, intensity * bouncedIntensity);
        ShowGlows(intensity);
        bulb.material.Set("_Albedo", intensity);
        var glow = flashlightGlow.node.Position;
        flashlightGlowReflected.node.Position = glow with { Y = -2 * glow.Y };
    }

    static void Shine(Light light, float strength)
    {
        light.intensity = strength;
        light.enabled = strength > 0;
    }
}
