/*
 * Publishes the position, axes, colour and shape of this light as global shader values on each
 * Update. If a mirror is set, it also publishes the origin and direction of the light's mirror
 * image. The values are shared by all materials, so they are removed when the main spotlight is
 * destroyed.
 */
namespace Clv;

/// <summary>Makes the values of a light available to all shaders. Some objects are only visible in its light.</summary>
public class Spotlight : VexelBehavior
{
    /// <summary>
    /// Has to list each name that Update sets, or that value would outlive the light.
    /// </summary>
    static readonly string[] propertyNames =
    [
        "_SpotlightIntensity", "_SpotlightDistance", "_SpotlightAngle", "_SpotlightUp", "_SpotlightDirection", "_SpotlightOrigin", "_SpotlightColor",
        "_SpotlightOriginReflected", "_SpotlightDirectionReflected",
    ];

    [Singleton] public static Spotlight main;

    public Colour color = Colour.White;
    public float intensity = 1;
    public float distance = 10;
    /// <summary>In degrees.</summary>
    public float angle = 45;
    /// <summary>A mirror in which the light also appears.</summary>
    public Node reflectionTransform;

    protected override void OnDestroyed()
    {
        // The globals belong to the main spotlight, so destroying another one must leave them
        // alone.
        if (main != this) return;
        foreach (string value in propertyNames) Material.Global.Remove(value);
    }

    protected override void Update()
    {
        var globals = Material.Global;
        globals.Set("_SpotlightIntensity", intensity);
        globals.Set("_SpotlightDistance", distance);
        globals.Set("_SpotlightAngle", angle * Rotations.ToRadians);
        globals.Set("_SpotlightUp", new Vector4(node.Up, 0));
        globals.Set("_SpotlightDirection", new Vector4(node.Forward, 0));
        globals.Set("_SpotlightOrigin", new Vector4(node.Position, 0));
        globals.Set("_SpotlightColor", color);
        if (!reflectionTransform.Exists()) return;
        // Mirrors across the local XZ plane of the mirror node: a light at local (2, 3, 1) appears
        // at (2, -3, 1).
        var flip = new Vector3(1, -1, 1);
        globals.Set("_SpotlightOriginReflected", new Vector4(reflectionTransform.PointToWorld(reflectionTransform.PointToLocal(node.Position) * flip), 0));
        globals.Set("_SpotlightDirectionReflected", new Vector4(reflectionTransform.DirectionToWorld(reflectionTransform.DirectionToLocal(node.Forward) * flip), 0));
    }
}
