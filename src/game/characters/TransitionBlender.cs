namespace Clv;

/// <summary>Blends nodes and material properties that change with a posture or a gesture.</summary>
static class Blend
{
    public static void Place(Node node, Node from, Node to, float share)
    {
        float w = Math.Clamp(share, 0, 1);
        node.LocalPosition = Vector3.Lerp(from.LocalPosition, to.LocalPosition, w);
        node.LocalScale = Vector3.Lerp(from.LocalScale, to.LocalScale, w);
        node.LocalRotation = Quaternion.Lerp(from.LocalRotation, to.LocalRotation, w);
    }

    public static void Paint(Renderer[] renderers, string property, Vector2 range, float share)
    {
        float value = range.X + (range.Y - range.X) * Math.Clamp(share, 0, 1);
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials) material.Set(property, value);
    }
}
