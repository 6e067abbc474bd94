namespace Clv;

/// <summary>Blends a view in while the player character is inside this volume.</summary>
public class CameraTrigger : VexelBehavior
{
    public CameraControl control;
    /// <summary>Optional view for portrait screens, used instead of <see cref="control"/>.</summary>
    public CameraControl portraitControl;
    /// <summary>Calculates the duration from the change of the view instead of using <see cref="blendTime"/>.</summary>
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
