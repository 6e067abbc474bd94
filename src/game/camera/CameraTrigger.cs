namespace Clv;

/// <summary>Blends a view in while the player is in this volume.</summary>
public class CameraTrigger : VexelBehavior
{
    public CameraControl control;
    /// <summary>Takes as long as the change is large instead of <see cref="blendTime"/>.</summary>
    public bool autoBlend;
    public float blendTime = 1;

    void OnTriggerEnter(Collider other) => Blend(other, 1);
    void OnTriggerExit(Collider other) => Blend(other, 0);

    void Blend(Collider other, float weight)
    {
        if (other.node.tag != "Player") return;
        if (autoBlend) control.rig.Blend(control.name, weight);
        else control.Blend(weight, blendTime);
    }
}
