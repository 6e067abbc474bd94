/*
 * In each LateUpdate, this object's own camera takes over the lens, background, mask and pose of
 * referenceCamera, or of blankCamera if there is none. The script methods choose the reference and
 * switch the video signal and the titles along with it.
 */
namespace Clv;

/// <summary>Renders what is on tape, as seen by one of the cameras in the rooms.</summary>
[Order(60)]
public class LabVideoCamera : VexelBehavior
{
    [Singleton] public static LabVideoCamera main;

    /// <summary>Copied while there is no reference camera.</summary>
    public Camera blankCamera;
    /// <summary>Renders the clock and the titles into the same image.</summary>
    public Camera titles;
    public bool debugCameraWithRightStick;
    public Camera referenceCamera;

    protected override void Start()
    {
        if (titles.Exists()) titles.target = myCamera.target;
        NoSignal();
    }

    // ---- script methods

    public void NoSignal()
    {
        referenceCamera = null;
        AnalogVideo.main.NoSignal();
        LabVideoTitler.main.Hide();
        LabVideoSounds.main.Pop();
    }

    /// <summary>
    /// Unlike NoSignal, this keeps the signal live, so the view of blankCamera appears, without
    /// titles.
    /// </summary>
    public void SetBlank()
    {
        referenceCamera = null;
        AnalogVideo.main.GoLive();
        LabVideoTitler.main.Hide();
    }

    public void SetReference(string name)
    {
        // If no camera is found under this name, the present picture stays.
        if (Stage.Find("/" + name)?.Get<Camera>() is { } camera) SetReference(camera);
    }

    public void SetReference(Camera camera)
    {
        // Choosing the current camera again does not restart the signal or show the titles.
        if (camera == referenceCamera) return;
        AnalogVideo.main.GoLive();
        LabVideoTitler.main.Show();
        referenceCamera = camera;
    }

    // ---- update

    protected override void LateUpdate()
    {
        // Comes before the copying, so that a turn shows in the same frame.
        Steer();
        var source = referenceCamera.OrNull() ?? blankCamera;
        (myCamera.fieldOfView, myCamera.near, myCamera.far) = (source.fieldOfView, source.near, source.far);
        (myCamera.background, myCamera.clearMode, myCamera.mask) = (source.background, source.clearMode, source.mask);
        (node.Position, node.Rotation) = (source.node.Position, source.node.Rotation);
        Get<Viewbox>()?.UpdateProjectionMatrix();
    }

    /// <summary>
    /// Turns the reference camera itself, because the pose of this one is overwritten in each
    /// LateUpdate.
    /// </summary>
    void Steer()
    {
        if (!debugCameraWithRightStick || !DebugManager.Debug || InputHelp.CurrentGamepad == null || !referenceCamera.Exists()) return;
        var lookInput = Gamepad.actions.Look.Value;
        var cameraNode = referenceCamera.node;
        // The yaw is about the world's up axis and the pitch about the camera's own right axis, so
        // steering adds no roll.
        cameraNode.Rotation = Rotations.FromAxisAngle(Axis.Up, lookInput.X) * cameraNode.Rotation * Rotations.FromEuler(-lookInput.Y, 0, 0);
    }
}
