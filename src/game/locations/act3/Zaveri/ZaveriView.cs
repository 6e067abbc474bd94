namespace Clv;

/// <summary>Base class of simulation scenes that control the camera and the fog.</summary>
public abstract class ZaveriView : VexelBehavior
{
    /// <summary>The simulation camera looks against the forward axis.</summary>
    protected const float CameraYaw = 180;
    /// <summary>Speed of cameras that turn around an object, in degrees per second.</summary>
    protected const float OrbitSpeed = 6;

    protected static ZaveriSimulation Simulation => ZaveriSimulation.main;
    protected static Camera SimulationCamera => ZaveriSimulation.main.simulationCamera;

    protected static void SetCamera(Vector3 position, float pitch)
    {
        SimulationCamera.node.LocalPosition = position;
        SimulationCamera.node.LocalEuler = new Vector3(pitch, CameraYaw, 0);
    }

    protected static void SetFog(float near, float far)
    {
        Simulation.fog = true;
        (Simulation.fogNear, Simulation.fogFar) = (near, far);
    }

    /// <summary>Moves <paramref name="time"/> towards 1 by a frame. The whole way from 0 takes the given number of seconds.</summary>
    protected static void Advance(ref float time, float seconds) => time = Motion.MoveTowards(time, 1, Clock.Delta / seconds);

    protected static void MoveCameraTo(Node viewpoint) => SimulationCamera.node.SetPositionAndRotation(viewpoint.Position, viewpoint.Rotation);
}
