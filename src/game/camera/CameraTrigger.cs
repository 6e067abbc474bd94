namespace Clv;

/// <summary>Blends a view in while the player is in this volume.</summary>
public class CameraTrigger : VexelBehavior
{
    public CameraControl control;
    /// <summary>Comes in instead where the picture is higher than wide; none is needed.</summary>
    public CameraControl portraitControl;
    /// <summary>Takes as long as the change is large instead of <see cref="blendTime"/>.</summary>
    public bool autoBlend;
    public float blendTime = 1;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") Blend(portraitControl.Exists() && Devices.Display.Height > Devices.Display.Width ? portraitControl : control, 1);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player") return;
        Blend(control, 0);
        if (portraitControl.Exists()) Blend(portraitControl, 0);
    }

    void Blend(CameraControl control, float weight)
    {
        if (autoBlend) control.rig.Blend(control.name, weight);
        else control.Blend(weight, blendTime);
    }
}
