namespace Clv;

/// <summary>One authored view: it stands here, looks there, and counts as much as its weight.</summary>
public class CameraControl : VexelBehavior, IComparable<CameraControl>
{
    /// <summary>Higher layers take their share first; lower ones fill the rest.</summary>
    public int layer;
    public float weight;
    public Node lookAt;
    /// <summary>From top to bottom, in degrees.</summary>
    public float fieldOfView = 30;

    public CameraRig rig;
    public bool isBlending;
    public float blendFrom, blendTo, blendTime, blendDuration;

    public Vector3 cameraPosition => node.Position;
    public Vector3 focalPoint => lookAt.Position;

    /// <summary>Starts from the weight reached, also when another blend is under way.</summary>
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
        float left = (1 - blendTime) * blendDuration;
        blendTime = left <= Clock.Delta ? 1 : blendTime + Clock.Delta / blendDuration;
        weight = Lerp.EaseInOut(blendFrom, blendTo, blendTime);
        isBlending = blendTime < 1;
    }

    public virtual int CompareTo(CameraControl other) => other.layer - layer;
}
