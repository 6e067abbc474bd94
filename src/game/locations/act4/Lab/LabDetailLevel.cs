namespace Clv;

public class LabDetailRange
{
    public bool active;
    public float minFov, maxFov = 180;
    public Node[] objects = [];

    public bool Holds(float fieldOfView) => minFov <= fieldOfView && fieldOfView < maxFov;

    /// <summary>Returns whether any object has changed.</summary>
    public bool Switch(bool on)
    {
        active = on;
        bool changed = false;
        foreach (var thing in objects)
        {
            if (thing.Active == on) continue;
            thing.Active = on;
            changed = true;
        }
        return changed;
    }
}

/// <summary>Shows objects only within a range of the camera's field of view, such as a notice that can only be read from nearby. Each change causes a glitch in the image.</summary>
[Order(50)]
public class LabDetailLevel : VexelBehavior
{
    public float glitchAmplitude = 0.5f;
    public LabDetailRange[] ranges = [];
    public float lastFieldOfView;

    protected override void Start()
    {
        foreach (var range in ranges) range.Switch(range.Holds(myCamera.fieldOfView));
    }

    protected override void LateUpdate()
    {
        float now = myCamera.fieldOfView;
        if (now == lastFieldOfView) return;
        bool changed = false;
        foreach (var range in ranges)
        {
            if (range.Holds(now))
            {
                if (!range.active) changed |= range.Switch(true);
            }
            else if (now < range.minFov || range.active) changed |= range.Switch(false);
        }
        if (changed) AnalogVideo.main.HsyncGlitch(glitchAmplitude);
        lastFieldOfView = now;
    }
}
