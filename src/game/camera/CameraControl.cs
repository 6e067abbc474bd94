namespace Clv;

/// <summary>A predefined camera view: position, look-at target and field of view, blended by weight.</summary>
public class CameraControl : VexelBehavior, IComparable<CameraControl>
{
    /// <summary>Higher layers are weighted first. Lower layers share the remaining weight.</summary>
    public int layer;
    public float weight;
    public Node lookAt;
    /// <summary>Vertical, in degrees.</summary>
    public float fieldOfView = 30;

    public CameraRig rig;
    public bool isBlending;
    public float blendFrom, blendTo, blendTime, blendDuration;

    public Vector3 cameraPosition => node.Position;
    public Vector3 focalPoint => lookAt.Position;

    /// <summary>Starts from the current weight, even if another blend is still running.</summary>
    public void Blend(float w, float duration)
    {
        blendFrom = weight;
        blendTo = w;
        blendTime = 0;
        blendDuration = duration;
        isBlending = true;
    }

    protected override void Update()
    {
        if (!isBlending) return;
        float remainingTime = (1 - blendTime) * blendDuration;
        blendTime = remainingTime <= Clock.Delta ? 1 : blendTime + Clock.Delta / blendDuration;
        weight = Lerp.EaseInOut(blendFrom, blendTo, blendTime);
        isBlending = blendTime < 1;
    }

    public virtual int CompareTo(CameraControl other) => other.layer - layer;
}
