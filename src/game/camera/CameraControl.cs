namespace Clv;

/// <summary>One authored view: it stands here, looks there, and counts as much as its weight.</summary>
public class CameraControl : VexelBehavior, IComparable<CameraControl>
{
    /// <summary>Higher layers take their share first.</summary>
    public int layer;
    public float weight;
    public Node lookAt;
    public float fieldOfView = 30;

    public CameraRig rig;
    public bool isBlending;
    public float blendFrom, blendTo, blendTime, blendDuration;

    public Vector3 cameraPosition => node.Position;
    public Vector3 focalPoint => lookAt.Position;

    public void Blend(float w, float duration) { }
    public virtual int CompareTo(CameraControl other) => other.layer - layer;
}
