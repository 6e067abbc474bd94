namespace Clv;

/// <summary>Base class of simulation scenes that control the camera and the fog.</summary>
public abstract class ZaveriView : VexelBehavior
{
    /// <summary>The simulation camera looks against the forward axis.</summary>
    protected const float Back = 180;
    /// <summary>Speed of a camera that circles something, in degrees per second.</summary>
    protected const float Orbit = 6;

    protected static ZaveriSimulation simulation => ZaveriSimulation.main;
    protected static Camera eye => ZaveriSimulation.main.simulationCamera;

    protected static void Look(Vector3 position, float pitch)
    {
        eye.node.LocalPosition = position;
        eye.node.LocalEuler = new Vector3(pitch, Back, 0);
    }

    protected static void Fog(float near, float far)
    {
        simulation.fog = true;
        (simulation.fogNear, simulation.fogFar) = (near, far);
    }

    /// <summary>Moves <paramref name="time"/> from 0 to 1 within the given number of seconds.</summary>
    protected static void Travel(ref float time, float seconds) => time = Motion.MoveTowards(time, 1, Clock.Delta / seconds);

    protected static void LookFrom(Node place) => eye.node.SetPositionAndRotation(place.Position, place.Rotation);
}
