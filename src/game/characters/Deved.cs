namespace Clv;

/// <summary>A dog that moves like a cat, wags its tail and looks at a target.</summary>
public class Deved : VexelBehavior
{
    public Node model;
    /// <summary>Target of the look, if any.</summary>
    public Node poi;
    /// <summary>A node in the head that faces in the direction of the look.</summary>
    public Node eyes;
    public float maxJawAngle = 35;
    /// <summary>Minimum and maximum tail cycles per second while the dog stands still.</summary>
    public Vector2 tailSpeedRange = new(0.2f, 0.4f);
    public float tailModSpeed = 0.1f;
    /// <summary>Maximum angle between the look and straight ahead, in degrees.</summary>
    public float maxDeltaAngle = 60;
    public float followSpeed = 8;
    /// <summary>Smoothing time when the dog starts or stops looking at a target, in seconds.</summary>
    public float engageSmoothing = 0.5f;

    public Tetrapod pod;
    public CharacterGestures gestures;
    public Gesture sitGesture, shakeoffGesture;
    public Node neck, neckFold, head, tail1, tail2, tail3, jaw, earL, earR;
    public float poiInfluence = 1, poiInfluenceActual = 1;
    /// <summary>In the model's local space.</summary>
    public Vector3 localLookDirection = Axis.Forward, localLookDirectionTarget = Axis.Forward;
    public Vector3 worldLookDirection;
    /// <summary>How far the mouth is open, and the slower reaction of head and neck, from 0 to 1.</summary>
    public float jawFast, jawSlow;
    public float tailTime;
    float poiInfluenceVelocity, jawFastVel, jawSlowVel;
    readonly Noise1 tailNoise = new(64);

    protected override void Create()
    {
        pod = Get<Tetrapod>();
        (neck, neckFold, head, jaw) = (FindPart("neck"), FindPart("neck_fold"), FindPart("head"), FindPart("jaw"));
        (tail1, tail2, tail3, earL, earR) = (FindPart("tail1"), FindPart("tail2"), FindPart("tail3"), FindPart("ear_l"), FindPart("ear_r"));
        gestures = node.GetInChildren<CharacterGestures>();
        sitGesture = Array.Find(gestures.gestures, g => g.name == "Sit") ?? throw new ArgumentException("Gesture not found: Sit");
        shakeoffGesture = Array.Find(gestures.gestures, g => g.name == "ShakeOff") ?? throw new ArgumentException("Gesture not found: ShakeOff");

        Node FindPart(string name) => TransformUtils.FindRecursive(model, name) ?? throw new ArgumentException($"{this}: the model has no node named \"{name}\"");
    }

    public void SitDown()
    {
        if (pod.groundSpeed == 0) gestures.Enter("Sit");
    }

    public void StandUp()
    {
        if (sitGesture.weight > 0) gestures.Exit("Sit");
    }

    public void ShakeOff()
    {
        if (pod.groundSpeed == 0) gestures.Enter("ShakeOff");
    }

    protected override void LateUpdate()
    {
        UpdateLook();
        UpdateTail();
        UpdateJaw();
        pod.agent.enabled = sitGesture.weight == 0 && shakeoffGesture.weight == 0;
    }

    // ---- look

    void UpdateLook()
    {
        poiInfluenceActual = Maths.SmoothDampSnap(poiInfluenceActual, poiInfluence, ref poiInfluenceVelocity, engageSmoothing, epsilon: 0.01f);
        poiInfluence = poi.Exists() ? 1 : 0;
        if (poi.Exists()) localLookDirectionTarget = Rotations.RotateTowards(Quaternion.Identity, Rotations.FromToRotation(Axis.Forward, GetLookDirection(poi.Position)), maxDeltaAngle).Rotate(Axis.Forward);
        if (poiInfluenceActual == 0) localLookDirectionTarget = Axis.Forward;
        var turn = Rotations.FromToRotation(localLookDirection, localLookDirectionTarget);
        localLookDirection = Quaternion.Slerp(Quaternion.Identity, turn, Math.Clamp(Clock.Delta * followSpeed, 0, 1)).Rotate(localLookDirection).Normalized();
        worldLookDirection = model.DirectionToWorld(localLookDirection);

        var lookTarget = neck.Position + worldLookDirection;
        float previousAngle = neck.LocalEuler.X;
        AimBone(neck, lookTarget, 0.5f * poiInfluenceActual);
        float bendAngle = Rotations.DeltaAngle(previousAngle, neck.LocalEuler.X);
        // The neck bends further downwards than upwards, and its skin folds.
        if (bendAngle > 0) neck.Rotate(Axis.Right, bendAngle);
        neckFold.Rotate(Axis.Right, bendAngle);
        float foldWidth = MathF.Max(neckFold.LocalScale.X, 1);
        neckFold.LocalScale = neckFold.LocalScale with { X = foldWidth + (1.25f - foldWidth) * Math.Clamp(bendAngle / 30, 0, 1) };
        AimBone(head, lookTarget, poiInfluenceActual);
    }

    /// <summary>Returns the local direction to a position. Positions behind the dog are mirrored to the front.</summary>
    Vector3 GetLookDirection(Vector3 position)
    {
        var direction = model.DirectionToLocal((position - neck.Position).Normalized());
        return direction.Z >= 0 ? direction : new Vector3(Maths.Sign(direction.X) * direction.X * direction.X, Maths.Sign(direction.Y) * direction.Y * direction.Y, -direction.Z).Normalized();
    }

    /// <summary>Rotates a bone so that the eyes face a position.</summary>
    void AimBone(Node bone, Vector3 target, float weight)
    {
        if (Rotations.LookRotation(target - bone.Position, model.Up) is not { } lookRotation) return;
        var targetRotation = lookRotation * Quaternion.Inverse(Quaternion.Inverse(bone.Rotation) * eyes.Rotation);
        bone.Rotation = Quaternion.Slerp(bone.Rotation, targetRotation, Math.Clamp(weight, 0, 1));
    }

    // ---- tail

    void UpdateTail()
    {
        float relativeSpeed = pod.normalizedGroundSpeed;
        float excitement = Math.Clamp(tailNoise.Cubic(Clock.Time * tailModSpeed), 0, 1);
        tailTime += (tailSpeedRange.X + (tailSpeedRange.Y - tailSpeedRange.X) * excitement) * Clock.Delta * (relativeSpeed + 1);
        float swingFactor = 1 - Math.Clamp(relativeSpeed, 0, 1) / 2;
        Vector2 first = GetTailSwing(tailTime), second = GetTailSwing(tailTime - 0.05f), third = GetTailSwing(tailTime - 0.1f);
        AddRotation(tail1, -5 * first.X * swingFactor, 10 * first.Y * swingFactor);
        AddRotation(tail2, -5 * second.X * swingFactor, 20 * second.Y * swingFactor);
        AddRotation(tail3, -5 * second.X * swingFactor, 50 * third.Y * swingFactor);
    }

    /// <summary>Returns the vertical and horizontal swing of the tail. It rises twice in each cycle and slows down at both sides.</summary>
    static Vector2 GetTailSwing(float t)
    {
        float a = 1 - MathF.Cos(MathF.Tau * t), easedSwing = (a <= 1 ? a * a * a : 2 - MathF.Pow(2 - a, 3)) / 2;
        return new Vector2(1 - (1 - MathF.Cos(2 * MathF.Tau * t)) / 2, (easedSwing + (a / 2 - easedSwing) / 4) * 2 - 1);
    }

    // ---- jaw

    void UpdateJaw()
    {
        jawFast = Maths.SmoothDampSnap(jawFast, 0, ref jawFastVel, 0.025f, epsilon: 0.01f);
        jawSlow = Maths.SmoothDampSnap(jawSlow, 0, ref jawSlowVel, 0.15f, epsilon: 0.01f);
        float jawAngle = jawFast * maxJawAngle, nodAngle = jawSlow * maxJawAngle;
        AddRotation(jaw, jawAngle);
        AddRotation(head, -nodAngle);
        AddRotation(neck, nodAngle);
        AddRotation(earL, jawAngle / 4, 0, -jawAngle / 4);
        AddRotation(earR, -jawAngle / 4, 0, jawAngle / 4);
        AddRotation(neckFold, nodAngle / 5);
        float foldWidth = neckFold.LocalScale.X;
        neckFold.LocalScale = neckFold.LocalScale with { X = Math.Clamp(foldWidth + jawSlow / 4, MathF.Min(MathF.Max(foldWidth, 1), 1.25f), 1.25f) };
    }

    static void AddRotation(Node bone, float x, float y = 0, float z = 0)
    {
        if (x != 0 || y != 0 || z != 0) bone.LocalEuler += new Vector3(x, y, z);
    }
}
