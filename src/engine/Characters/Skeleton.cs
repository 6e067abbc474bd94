using System.Numerics;

namespace Engine.Characters;

enum Bone { Hips, Torso, Chest, Neck, Head, ShoulderL, ElbowL, HandL, ShoulderR, ElbowR, HandR, HipL, KneeL, FootL, HipR, KneeR, FootR }

/// <summary>The skeleton of all people: 1.75 m tall, standing straight, arms down, with no bone rotated. Characters of other sizes are scaled.</summary>
static class Skeleton
{
    public const float Height = 1.75f;
    public const float Thigh = 0.43f, Shin = 0.40f, Ankle = 0.08f;
    public const float HipSide = 0.085f, HipHeight = Thigh + Shin + Ankle;

    /// <summary>Parent of each bone, and its position in the character's frame, in metres.</summary>
    static readonly (Bone bone, Bone? parent, Vector3 position)[] layout =
    [
        (Bone.Hips, null, new(0, 0.95f, 0)),
        (Bone.Torso, Bone.Hips, new(0, 1.04f, 0)),
        (Bone.Chest, Bone.Torso, new(0, 1.2f, 0)),
        (Bone.Neck, Bone.Chest, new(0, 1.45f, -0.01f)),
        (Bone.Head, Bone.Neck, new(0, 1.53f, 0)),
        (Bone.ShoulderL, Bone.Chest, new(-0.155f, 1.395f, 0)),
        (Bone.ElbowL, Bone.ShoulderL, new(-0.175f, 1.12f, 0)),
        (Bone.HandL, Bone.ElbowL, new(-0.182f, 0.87f, 0)),
        (Bone.ShoulderR, Bone.Chest, new(0.155f, 1.395f, 0)),
        (Bone.ElbowR, Bone.ShoulderR, new(0.175f, 1.12f, 0)),
        (Bone.HandR, Bone.ElbowR, new(0.182f, 0.87f, 0)),
        (Bone.HipL, Bone.Hips, new(-HipSide, HipHeight, 0)),
        (Bone.KneeL, Bone.HipL, new(-HipSide, Shin + Ankle, 0)),
        (Bone.FootL, Bone.KneeL, new(-HipSide, Ankle, 0)),
        (Bone.HipR, Bone.Hips, new(HipSide, HipHeight, 0)),
        (Bone.KneeR, Bone.HipR, new(HipSide, Shin + Ankle, 0)),
        (Bone.FootR, Bone.KneeR, new(HipSide, Ankle, 0)),
    ];

    static readonly Dictionary<string, string> paths = layout.ToDictionary(p => p.bone.ToString(), p => BuildPath(p.bone));

    static string BuildPath(Bone bone) => (layout[(int)bone].parent is { } parent ? BuildPath(parent) : "Rig") + "/" + bone;

    /// <summary>Returns the path from a character's node to one of its bones or to "Guide"; null for any other name.</summary>
    public static string GetPath(string bone) => bone == "Guide" ? "Rig/Guide" : paths.GetValueOrDefault(bone);

    public static Vector3 GetPosition(Bone bone) => layout[(int)bone].position;

    /// <summary>Creates the bones below a node, in the order of <see cref="Bone"/>.</summary>
    public static Node[] CreateBones(Node root)
    {
        var bones = new Node[layout.Length];
        foreach (var (bone, parent, position) in layout)
            bones[(int)bone] = new Node(bone.ToString(), parent is { } p ? bones[(int)p] : root)
            {
                LocalPosition = parent is { } from ? position - GetPosition(from) : position,
            };
        // Clips that turn a character on the spot store the angle in this node, as its rotation about x.
        _ = new Node("Guide", root);
        return bones;
    }
}
