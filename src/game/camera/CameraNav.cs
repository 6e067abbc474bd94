/*
 * Each Update first handles the buttons, which return to the start pose or select the mode, then
 * applies the two axes to the node in the way that the mode demands. Start records the pose that
 * Return restores. Orbiting turns spinTransform and not just the node, so Return resets that too,
 * along with the accumulated tilt.
 */
namespace Clv;

public enum CameraNavMode { Pan, Spin, Track }

/// <summary>Moves a camera with the gamepad.</summary>
public class CameraNav : VexelBehavior
{
    const float TrackFactor = 4;

    public CameraNavMode mode;
    public float panSpeed = 1, trackSpeed = 1, angularSpeed = 1;
    /// <summary>Centre of rotation in <see cref="CameraNavMode.Spin"/> mode. If not set, the camera rotates in place.</summary>
    public Node spinTransform;

    Vector3 position;
    Quaternion rotation;
    float spinAzimuth;

    protected override void Start()
    {
        position = node.Position;
        rotation = node.Rotation;
    }

    protected override void Update()
    {
        var actions = Gamepad.actions;
        if (actions.Action.WasPressed) Return();
        if (actions.Cancel.WasPressed) mode = CameraNavMode.Pan;
        if (actions.Ziruvodo.WasPressed) mode = CameraNavMode.Spin;
        if (actions.Special.WasPressed) mode = CameraNavMode.Track;

        // Scaled by frame time, so that speeds are per second at any frame rate.
        float h = InputHelp.GetAxis("Horizontal") * Clock.Delta, v = InputHelp.GetAxis("Vertical") * Clock.Delta;
        switch (mode)
        {
            case CameraNavMode.Pan:
                node.Translate(node.DirectionToWorld(new Vector3(h, v, 0) * panSpeed));
                break;
            case CameraNavMode.Spin when spinTransform.Exists():
                Orbit(h * angularSpeed, v * angularSpeed);
                break;
            case CameraNavMode.Spin:
                node.Rotate(Axis.Right, v * angularSpeed);
                node.Rotate(Axis.Up, h * angularSpeed);
                break;
            case CameraNavMode.Track:
                node.Translate(node.Forward * (v * trackSpeed * TrackFactor));
                node.Rotate(Axis.Forward, -h * angularSpeed);
                break;
        }
    }

    void Return()
    {
        node.SetPositionAndRotation(position, rotation);
        if (spinTransform.Exists()) spinTransform.LocalRotation = Quaternion.Identity;
        // Must match the identity rotation above, or the next Orbit would jump back to the old
        // tilt.
        spinAzimuth = 0;
    }

    void Orbit(float heading, float tilt)
    {
        var parent = node.Parent;
        // As a temporary child, the camera is carried along when spinTransform turns.
        node.SetParent(spinTransform);
        // Limits the tilt to a quarter turn either way: from 80, a tilt of -15 gives 95, which is
        // clamped to 90.
        spinAzimuth = Math.Clamp(spinAzimuth - tilt, -90, 90);
        spinTransform.LocalEuler = new Vector3(spinAzimuth, spinTransform.LocalEuler.Y - heading, 0);
        node.SetParent(parent);
    }
}
