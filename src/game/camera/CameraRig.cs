namespace Clv;

/// <summary>Blends the camera views below this node into one view.</summary>
public class CameraRig : VexelBehavior
{
    /// <summary>Speed of the camera during automatic blends, in metres per second. The slowest of the four changes determines the duration.</summary>
    public float linearSpeed = 10;
    /// <summary>Speed of the look direction, in degrees per second.</summary>
    public float angularSpeed = 30;
    /// <summary>Speed of the focal point on the screen, in screen sizes per second.</summary>
    public float viewportSpeed = 0.2f;
    /// <summary>Speed of the field of view, in degrees per second.</summary>
    public float fovSpeed = 0.2f;
    public Dictionary<string, CameraControl> controls = [];
    public List<CameraControl> controlsByLayer = [];

    /// <summary>The rig shown by the main camera.</summary>
    public static CameraRig main => CameraDriver.main?.rig.OrNull();

    protected override void Create() => Remap();

    public void Remap()
    {
        controls = [];
        foreach (var control in node.GetAllInChildren<CameraControl>(false))
        {
            control.rig = this;
            controls.Add(control.name, control);
        }
        controlsByLayer = [.. controls.Values.Order()];
    }

    public void Sample(CameraSample sample)
    {
        CameraControlAccumulator total = new(), layerSum = new();
        int layer = -1;
        float remainingWeight = 1;
        foreach (var control in controlsByLayer)
        {
            if (control.layer != layer)
            {
                if (remainingWeight == 0) break;
                total.Add(layerSum);
                layerSum = new CameraControlAccumulator();
                remainingWeight = Math.Clamp(1 - total.weight, 0, 1);
                layer = control.layer;
            }
            layerSum.Add(control, remainingWeight);
        }
        total.Add(layerSum);
        total.Average();
        sample.fieldOfView = total.fieldOfView;
        sample.focalPoint = total.focalPoint;
        sample.cameraPosition = total.cameraPosition;
    }

    /// <summary>Sets the weight of a view to 1, and the weights of all others in its layer to 0. Blends that are still running continue.</summary>
    public void Activate(string name)
    {
        var activeControl = controls[name];
        foreach (var control in controlsByLayer)
            if (control.layer == activeControl.layer) control.weight = 0;
        activeControl.weight = 1;
    }

    public void Deactivate(string name) => controls[name].weight = 0;

    public void Blend(string name, float weight, float duration) => controls[name].Blend(weight, duration);

    /// <summary>Blends a view in or out. The duration depends on how much the image changes, and is returned in seconds.</summary>
    public float Blend(string name, float weight)
    {
        float duration = EstimateBlendDuration(controls[name], weight);
        Blend(name, weight, duration);
        return duration;
    }

    float EstimateBlendDuration(CameraControl control, float weight)
    {
        CameraSample startSample = new(), endSample = new();
        Sample(startSample);
        float previousWeight = control.weight;
        control.weight = weight;
        Sample(endSample);
        control.weight = previousWeight;

        float moveTime = Vector3.Distance(startSample.cameraPosition, endSample.cameraPosition) / linearSpeed;
        float turnTime = Rotations.Angle(startSample.focalPoint - startSample.cameraPosition, endSample.focalPoint - endSample.cameraPosition) / angularSpeed;
        var focus = ViewboxUtility.WorldToUntransformedViewportPoint(endSample.focalPoint);
        float panTime = new Vector2(focus.X - 0.5f, focus.Y - 0.5f).Length() / viewportSpeed;
        float zoomTime = MathF.Abs(startSample.fieldOfView - endSample.fieldOfView) / fovSpeed;
        return Maths.Max(moveTime, turnTime, panTime, zoomTime);
    }
}
