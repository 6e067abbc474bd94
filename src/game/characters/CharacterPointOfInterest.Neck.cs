namespace Clv;

// Distributes a look over several bones.
public partial class CharacterPointOfInterest
{
    public Node head;
    /// <summary>Rotation from the look direction to the axes of the head bone, in degrees.</summary>
    public Vector3 offset = new(180, 0, 90);
    /// <summary>Number of bones that share the rotation, from the head towards the root.</summary>
    public int chainLength = 1;
    /// <summary>Bones that keep their rotation, such as shoulders.</summary>
    public Node[] excluded = [];
    public float excludedRollCorrection;
    /// <summary>Rotates at most two bones, and lets the <see cref="excluded"/> bones move along.</summary>
    public bool limited;

    Quaternion offsetRotation = Quaternion.Identity, targetRotation = Quaternion.Identity, actualRotation = Quaternion.Identity;
    Quaternion[] excludedRots;
    Vector3[] excludedLocs;
    float[] excludedSide;

    void PrepareRotation()
    {
        offsetRotation = Rotations.FromEuler(offset);
        excludedRots = new Quaternion[excluded.Length];
        excludedLocs = new Vector3[excluded.Length];
        excludedSide = Array.ConvertAll(excluded, bone => node.PointToLocal(bone.Position).X < 0 ? 1f : -1f);
    }

    void ApplyRotation()
    {
        var clipRotation = head.LocalRotation;
        // The required rotation of the head, in the space of its parent.
        var targetLocalRotation = Quaternion.Inverse((head.Parent ?? head).Rotation) * actualRotation;
        var turn = targetLocalRotation * Quaternion.Inverse(clipRotation);
        for (int i = 0; i < excluded.Length; i++) (excludedRots[i], excludedLocs[i]) = (excluded[i].Rotation, excluded[i].Position);

        int boneCount = limited ? Math.Min(chainLength, 2) : chainLength;
        var bone = head;
        for (int i = 0; i < boneCount && bone != null; i++, bone = bone.Parent)
            bone.LocalRotation = Quaternion.Lerp(bone.LocalRotation, bone.LocalRotation * turn, blend / boneCount);
        if (!limited) RestoreExcludedBones();
    }

    void RestoreExcludedBones()
    {
        for (int i = 0; i < excluded.Length; i++)
        {
            excluded[i].Rotation = excludedRots[i];
            if (excludedRollCorrection <= 0) continue;
            float inwardOffset = node.DirectionToLocal(excluded[i].Position - excludedLocs[i]).X * excludedSide[i];
            excluded[i].Rotate(Axis.Up, excludedRollCorrection * MathF.Max(inwardOffset, 0));
        }
    }

    public void SetLimitedLook() => limited = true;
    public void SetUnlimitedLook() => limited = false;

    public void SetPOIOffsetFromString(string raw)
    {
        var parts = raw.Split(',');
        offset = new Vector3(Maths.ToFloat(parts[0]), Maths.ToFloat(parts[1]), Maths.ToFloat(parts[2]));
        offsetRotation = Rotations.FromEuler(offset);
    }

    public void SetPoiChainLength(string length) => chainLength = int.TryParse(length, out int boneCount) ? boneCount : 0;
}
