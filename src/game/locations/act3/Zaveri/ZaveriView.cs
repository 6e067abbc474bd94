namespace Clv;

/// <summary>A drawing that brings its own way of looking at it: a lens, a place, and how far one sees.</summary>
public abstract class ZaveriView : VexelBehavior
{
    /// <summary>The camera looks against the forward axis.</summary>
    protected const float Back = 180;
    /// <summary>Degrees a second, when it goes round something.</summary>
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

    /// <summary>From 0 to 1 in so many seconds.</summary>
    protected static void Travel(ref float time, float seconds) => time = Motion.MoveTowards(time, 1, Clock.Delta / seconds);

    protected static void LookFrom(Node place) => eye.node.SetPositionAndRotation(place.Position, place.Rotation);
}
