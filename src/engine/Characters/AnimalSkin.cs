using System.Numerics;

namespace Engine;

/// <summary>Builds one skinned mesh over the joints below its node, so that an animal bends without gaps. Each limb follows a chain of joints.</summary>
public sealed class AnimalSkin : Component
{
    /// <summary>Vertices that are closer to a joint than this fraction of the bone's length follow the bones on both sides of it.</summary>
    const float Soft = 0.35f;

    public sealed class Limb
    {
        /// <summary>Names of its joints, from the first to the last.</summary>
        public string[] along = [];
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
        var corners = new List<SkinVertex>();
        var colours = new List<Colour>();
        var faces = new List<int>();
        foreach (var limb in limbs)
        {
            var along = Array.ConvertAll(limb.along, Joint);
            if (along.Length < 2 || along.Contains(null)) continue;
            int first = corners.Count, sides = limb.sides;
            foreach (var ring in limb.rings) Cut(limb, ring, along);
            for (int i = first; i < corners.Count - sides; i++)
            {
                int next = (i - first) % sides == sides - 1 ? i + 1 - sides : i + 1;
                faces.AddRange([i, i + sides, next + sides, i, next + sides, next]);
            }
            for (int i = 2; i < sides; i++) faces.AddRange([first, first + i - 1, first + i, corners.Count - sides, corners.Count - sides + i, corners.Count - sides + i - 1]);
        }
        var skin = node.Add<SkinnedMesh>();
        skin.SetSharedMaterials(Resources.Find<Material>("Character"), Resources.Find<Material>("Line"));
        skin.outline = outline;
        skin.mesh = SkinWeights.Finish([.. corners], colours, faces);
        skin.Bind([.. joints]);

        Node Joint(string name)
        {
            var joint = node.FindDescendant(name);
            if (joint == null) Log.Warning($"{node.source}: There is no joint \"{name}\"{Spelling.Suggest(name, node.SelfAndDescendants().Select(n => n.name))}");
            else if (!joints.Contains(joint)) joints.Add(joint);
            return joint;
        }

        void Cut(Limb limb, Vector4 ring, Node[] along)
        {
            int last = along.Length - 1, joint = Math.Clamp((int)MathF.Floor(ring.X), 0, last);
            Vector3 way = (At(ring.X + 0.3f) - At(ring.X - 0.3f)).Normalized(), above = Vector3.Cross(way, Axis.Right).Normalized();
            float beyond = ring.X - joint;
            int other = beyond > 0.5f ? Math.Min(joint + 1, last) : Math.Max(joint - 1, 0);
            float share = MathF.Max(0.5f - MathF.Min(beyond, 1 - beyond) / Soft / 2, 0);
            if (beyond is < 0 or >= 1) share = 0;
            for (int i = 0; i < limb.sides; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.5f) / limb.sides * MathF.Tau);
                corners.Add(new SkinVertex(At(ring.X) + Axis.Right * sin * ring.Y / 2 + above * (cos * ring.Z / 2 + ring.W), joints.IndexOf(along[joint]), joints.IndexOf(along[other]), share));
                colours.Add(limb.colour);
            }

            Vector3 At(float place)
            {
                int from = Math.Clamp((int)MathF.Floor(place), 0, last - 1);
                Vector3 a = node.PointToLocal(along[from].Position), b = node.PointToLocal(along[from + 1].Position);
                return a + (b - a) * (place - from);
            }
        }
    }
}
