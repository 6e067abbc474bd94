using System.Numerics;

namespace Engine;

/// <summary>Position, rotation and scale relative to a parent.</summary>
readonly record struct LocalTransform(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static readonly LocalTransform None = new(Vector3.Zero, Quaternion.Identity, Vector3.One);
    public static readonly string[] AttributeNames = ["at", "turn", "scale", "repeat", "step", "jitter", "spin", "vary", "seed"];

    public Matrix4x4 Matrix => Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    /// <summary>The inner transform, as seen from outside the outer one.</summary>
    public static LocalTransform operator *(LocalTransform outer, LocalTransform inner) =>
        outer == None ? inner : new(outer.Position + outer.Rotation.Rotate(outer.Scale * inner.Position), outer.Rotation * inner.Rotation, outer.Scale * inner.Scale);

    public void Apply(Node node)
    {
        node.LocalPosition = Position;
        node.LocalRotation = Rotation;
        node.LocalScale = Scale;
    }

    /// <summary>
    /// Reads one transform, or a grid of them: "repeat" is the number to the right, up and forward, "step" the distance between them.
    /// "jitter", "spin" and "vary" change position, heading and size of each at random, but the same way every time.
    /// </summary>
    public static IEnumerable<LocalTransform> ReadAll(Entry entry)
    {
        var first = new LocalTransform(Read("at", Vector3.Zero), Rotations.FromEuler(Read("turn", Vector3.Zero, yaw => new(0, yaw, 0))), Read("scale", Vector3.One, all => new(all)));
        if (!entry.Has("repeat"))
        {
            yield return first;
            yield break;
        }
        var count = Read("repeat", Vector3.One, columns => new(columns, 1, 1));
        var origin = first with { Scale = Vector3.One };
        var step = Read("step", Axis.Right, x => new(x, 0, 0));
        var jitter = Read("jitter", Vector3.Zero, all => new(all, 0, all));
        float spin = entry.Read("spin", 0f), scaleVariation = entry.Read("vary", 0f);
        var random = new Random(entry.Read("seed", 1));
        for (int z = 0; z < count.Z; z++)
            for (int y = 0; y < count.Y; y++)
                for (int x = 0; x < count.X; x++)
                {
                    var offset = jitter * new Vector3(GetRandomOffset(), GetRandomOffset(), GetRandomOffset());
                    yield return origin * new LocalTransform(step * new Vector3(x, y, z) + offset, Rotations.FromEuler(0, spin / 2 * GetRandomOffset(), 0), first.Scale * (1 + scaleVariation * GetRandomOffset()));
                }

        float GetRandomOffset() => random.NextSingle() * 2 - 1;

        // A single number means something else for each attribute, such as a heading, a scale for all axes, or a number of columns.
        Vector3 Read(string name, Vector3 fallback, Func<float, Vector3> fromNumber = null) => entry.Read(name, fallback,
            text => fromNumber != null && Values.ParseNumbers(text) is [var number] ? fromNumber(number) : (Vector3)Values.Read(text, typeof(Vector3)));
    }
}
