namespace Clv;

/// <summary>An area in which characters duck, such as below a low ceiling. Its node has a trigger volume and the tag "Hunch".</summary>
public class CharacterHunchZone : VexelBehavior
{
    /// <summary>How far characters bend, from 0 to 1.</summary>
    public float factor = 1;
}

/// <summary>Bends a character's body in low areas, or when requested.</summary>
public class CharacterHunch : VexelBehavior
{
    /// <summary>Forward bend at a factor of 1, in degrees.</summary>
    const float MaxAngle = 60;
    /// <summary>In degrees per second squared.</summary>
    const float AngularAcceleration = 360;

    /// <summary>Bends a bone. The rotations before and after are stored because some clips don't write every bone, and the bends would add up.</summary>
    struct BentBone(Node bone)
    {
        readonly Node bone = bone;
        Quaternion unbentRotation, bentRotation;

        public void Bend(float x, float z)
        {
            if (!bone.Exists()) return;
            if (bone.LocalRotation == bentRotation) bone.LocalRotation = unbentRotation;
            unbentRotation = bone.LocalRotation;
            bone.LocalRotation = bentRotation = Quaternion.Normalize(unbentRotation * Rotations.FromEuler(x, 0, z));
        }
    }

    public Node torso, chest, neck, head, leftShoulder, rightShoulder;
    /// <summary>On slopes, the bend depends on the ground instead, the more the steeper it is.</summary>
    public bool useSlope;
    public bool useHunchZones;
    /// <summary>Minimum bend, from 0 to 1.</summary>
    public float minFactor;
    public float baseFactor = 1, armFactor = 1, headFactor = 1;
    public float acceleration = 10;
    public float factorSmoothed, pitch, roll, zoneFactorTarget;
    public CharacterSlopeMovement slope;
    float factorVelocity, pitchVelocity, rollVelocity;
    BentBone[] bentBones;

    protected override void Create() => slope = Get<CharacterSlopeMovement>();
    protected override void Start() => bentBones = [new(torso), new(chest), new(neck), new(head), new(leftShoulder), new(rightShoulder)];

    public void SetHunch(float v) => minFactor = v;
    public void SetHunch(string v) => SetHunch(Maths.ToFloat(v));

    protected override void PhysicsStep() => zoneFactorTarget = 0;

    void OnTriggerStay(Collider other)
    {
        if (!useHunchZones || other.node.tag != "Hunch" || other.node.Get<CharacterHunchZone>() is not { } zone) return;
        zoneFactorTarget = Maths.Sign(zone.factor) * MathF.Max(MathF.Abs(zoneFactorTarget), MathF.Abs(zone.factor));
    }

    protected override void LateUpdate()
    {
        factorSmoothed = Maths.AccelerateTowards(factorSmoothed, MathF.Max(minFactor, baseFactor * zoneFactorTarget), ref factorVelocity, acceleration);
        float targetPitch = MaxAngle * factorSmoothed, targetRoll = 0, strength = MathF.Abs(factorSmoothed);
        if (useSlope)
        {
            float steepness = Math.Clamp(Rotations.Angle(slope.surfaceUp, Axis.Up) / slope.maxAngle, 0, 1);
            targetPitch += (slope.surfacePitch * strength - targetPitch) * steepness;
            targetRoll = strength * slope.surfaceRoll * steepness;
        }
        pitch = Maths.AccelerateTowards(pitch, targetPitch, ref pitchVelocity, AngularAcceleration);
        roll = Maths.AccelerateTowards(roll, targetRoll, ref rollVelocity, AngularAcceleration);

        bentBones[0].Bend(pitch * 0.8f, -roll);
        bentBones[1].Bend(pitch * 0.2f, -roll * 0.2f);
        // Keep the head level and let the arms hang down.
        bentBones[2].Bend(-pitch / 2 * headFactor, roll / 4 * headFactor);
        bentBones[3].Bend(-pitch / 2 * headFactor, roll / 4 * headFactor);
        bentBones[4].Bend(-pitch * armFactor, MathF.Min(roll, 0));
        bentBones[5].Bend(-pitch * armFactor, MathF.Max(roll, 0));
    }
}
