using System.Numerics;

namespace Engine;

/// <summary>Builds one skinned mesh over the joints below its node, so that an animal bends without gaps. Each limb follows a chain of joints.</summary>
public sealed class AnimalSkin : Component
{
    /// <summary>Vertices that are closer to a joint than this fraction of the bone's length follow the bones on both sides of it.</summary>
    const float BlendDistance = 0.35f;

    public sealed class Limb
    {
        /// <summary>Names of its joints, from the first to the last.</summary>
        public string[] joints = [];
        /// <summary>Cross-sections: position along the joints (0 is the first, 0.5 halfway to the second), width, height, and offset of the centre above the joints.</summary>
        public Vector4[] rings = [];
        public int sides = 8;
        public Colour colour = Colour.White;
    }

    public List<Limb> limbs = [];
    public Colour outline = new(1, 0.92f, 0.82f, 0.5f);

    protected internal override void OnActivated()
    {
        if (node.Get<SkinnedMesh>() != null) return;
        var joints = new List<Node>();
        var vertices = new List<SkinVertex>();
        var colours = new List<Colour>();
        var triangles = new List<int>();
        foreach (var limb in limbs)
        {
            var limbJoints = Array.ConvertAll(limb.joints, FindJoint);
            if (limbJoints.Length < 2 || limbJoints.Contains(null)) continue;
            int first = vertices.Count, sides = limb.sides;
            foreach (var ring in limb.rings) AddRing(limb, ring, limbJoints);
            for (int i = first; i < vertices.Count - sides; i++)
            {
                int next = (i - first) % sides == sides - 1 ? i + 1 - sides : i + 1;
                triangles.AddRange([i, i + sides, next + sides, i, next + sides, next]);
            }
            for (int i = 2; i < sides; i++) triangles.AddRange([first, first + i - 1, first + i, vertices.Count - sides, vertices.Count - sides + i, vertices.Count - sides + i - 1]);
        }
        var skin = node.Add<SkinnedMesh>();
        skin.SetSharedMaterials(Resources.Find<Material>("Character"), Resources.Find<Material>("Line"));
        skin.outline = outline;
        skin.mesh = SkinWeights.CreateMesh([.. vertices], colours, triangles);
        skin.Bind([.. joints]);

        Node FindJoint(string name)
        {
            var joint = node.FindDescendant(name);
            if (joint == null) Log.Warning($"{node.source}: There is no joint \"{name}\"{Spelling.Suggest(name, node.GetSelfAndDescendants().Select(n => n.name))}");
            else if (!joints.Contains(joint)) joints.Add(joint);
            return joint;
        }

        void AddRing(Limb limb, Vector4 ring, Node[] limbJoints)
        {
            int last = limbJoints.Length - 1, joint = Math.Clamp((int)MathF.Floor(ring.X), 0, last);
            Vector3 direction = (GetPoint(ring.X + 0.3f) - GetPoint(ring.X - 0.3f)).Normalized(), up = Vector3.Cross(direction, Axis.Right).Normalized();
            float offset = ring.X - joint;
            int other = offset > 0.5f ? Math.Min(joint + 1, last) : Math.Max(joint - 1, 0);
            float weight = MathF.Max(0.5f - MathF.Min(offset, 1 - offset) / BlendDistance / 2, 0);
            if (offset is < 0 or >= 1) weight = 0;
            for (int i = 0; i < limb.sides; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) / limb.sides * MathF.Tau);
                vertices.Add(new SkinVertex(GetPoint(ring.X) + Axis.Right * sin * ring.Y / 2 + up * (cos * ring.Z / 2 + ring.W), joints.IndexOf(limbJoints[joint]), joints.IndexOf(limbJoints[other]), weight));
                colours.Add(limb.colour);
            }

            Vector3 GetPoint(float position)
            {
                int firstJoint = Math.Clamp((int)MathF.Floor(position), 0, last - 1);
                Vector3 a = node.PointToLocal(limbJoints[firstJoint].Position), b = node.PointToLocal(limbJoints[firstJoint + 1].Position);
                return a + (b - a) * (position - firstJoint);
            }
        }
    }
}
