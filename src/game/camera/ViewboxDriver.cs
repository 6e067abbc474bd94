namespace Clv;

/// <summary>Measures a node's position between two others: 0 at the first, 1 at the second.</summary>
public class ViewboxDriver : VexelBehavior
{
    public Node valueTransform, minTransform, maxTransform;
    /// <summary>Smoothing time in seconds. 0 disables smoothing.</summary>
    public float smoothing;
    /// <summary>Time in seconds before smoothing starts.</summary>
    public float initialValueTimeout = 0.1f;
    public float value, velocity;
    int frame = -1;

    public float GetNormalizedValue(bool immediate)
    {
        if (frame == Clock.Frame) return value;
        frame = Clock.Frame;
        var minPosition = minTransform.Position;
        var axis = maxTransform.Position - minPosition;
        float length = axis.Length();
        float target = length > 0 ? Vector3.Dot(axis.Normalized(), valueTransform.Position - minPosition) / length : 0;

        if (immediate || smoothing == 0 || initialValueTimeout > 0)
        {
            initialValueTimeout = MathF.Max(0, initialValueTimeout - Clock.Delta);
            velocity = 0;
            return value = target;
        }
        return value = Maths.DampedSpring(value, target, ref velocity, smoothing);
    }
}
