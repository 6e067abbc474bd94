namespace Clv;

/// <summary>Sums up weighted views to calculate their average.</summary>
public struct CameraControlAccumulator
{
    public float weight, fieldOfView;
    public Vector3 focalPoint, cameraPosition;

    /// <summary>Adds a view, with its weight multiplied by <paramref name="remainingWeight"/>, the weight that higher layers have left over.</summary>
    public void Add(CameraControl control, float remainingWeight)
    {
        float w = control.weight * remainingWeight;
        if (w == 0) return;
        weight += w;
        fieldOfView += w * control.fieldOfView;
        focalPoint += w * control.focalPoint;
        cameraPosition += w * control.cameraPosition;
    }

    public void Add(in CameraControlAccumulator other)
    {
        weight += other.weight;
        fieldOfView += other.fieldOfView;
        focalPoint += other.focalPoint;
        cameraPosition += other.cameraPosition;
    }

    public void Average()
    {
        if (weight > 0)
        {
            fieldOfView /= weight;
            focalPoint /= weight;
            cameraPosition /= weight;
        }
        else
        {
            fieldOfView = 1;
            focalPoint = cameraPosition = default;
        }
    }
}
