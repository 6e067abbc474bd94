namespace Clv;

public class LabDetailRange
{
    public bool active;
    public float minFov, maxFov = 180;
    public Node[] objects = [];

    public bool Contains(float fieldOfView) => minFov <= fieldOfView && fieldOfView < maxFov;

    /// <summary>Returns whether any object has changed.</summary>
    public bool SetActive(bool isActive)
    {
        active = isActive;
        bool changed = false;
        foreach (var node in objects)
        {
            if (node.IsActive == isActive) continue;
            node.IsActive = isActive;
            changed = true;
        }
        return changed;
    }
}

/// <summary>Shows objects only within a range of the camera's field of view, such as a notice that can only be read while the camera is zoomed in. Each change causes a glitch in the image.</summary>
[Order(50)]
public class LabDetailLevel : VexelBehavior
{
    public float glitchAmplitude = 0.5f;
    public LabDetailRange[] ranges = [];
    public float lastFieldOfView;

    protected override void Start()
    {
        foreach (var range in ranges) range.SetActive(range.Contains(myCamera.fieldOfView));
    }

    protected override void LateUpdate()
    {
        float fieldOfView = myCamera.fieldOfView;
        if (fieldOfView == lastFieldOfView) return;
        bool changed = false;
        foreach (var range in ranges)
        {
            if (range.Contains(fieldOfView))
            {
                if (!range.active) changed |= range.SetActive(true);
            }
            else if (fieldOfView < range.minFov || range.active) changed |= range.SetActive(false);
        }
        if (changed) AnalogVideo.main.HsyncGlitch(glitchAmplitude);
        lastFieldOfView = fieldOfView;
    }
}
