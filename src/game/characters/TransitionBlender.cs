/*
 * Writes a weighted mix of two end states into a node's local transform or into a float property
 * of all materials of the renderers, with weights outside 0 to 1 clamped to the nearer end.
 */
namespace Clv;

/// <summary>Blends nodes and material properties that change with a posture or a gesture.</summary>
static class TransitionBlender
{
    public static void InterpolateTransform(Node node, Node from, Node to, float weight)
    {
        float clampedWeight = Math.Clamp(weight, 0, 1);
        node.LocalPosition = Vector3.Lerp(from.LocalPosition, to.LocalPosition, clampedWeight);
        node.LocalScale = Vector3.Lerp(from.LocalScale, to.LocalScale, clampedWeight);
        node.LocalRotation = Quaternion.Lerp(from.LocalRotation, to.LocalRotation, clampedWeight);
    }

    public static void SetMaterialProperty(Renderer[] renderers, string property, Vector2 range, float weight)
    {
        // range.X belongs to weight 0 and may be the larger end: (4, 2) at weight 0.25 gives 3.5.
        float value = range.X + (range.Y - range.X) * Math.Clamp(weight, 0, 1);
        foreach (var renderer in renderers)
            foreach (var material in renderer.Materials) material.Set(property, value);
    }
}
