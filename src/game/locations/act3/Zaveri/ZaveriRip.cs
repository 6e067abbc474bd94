/*
 * Gives the drawing a fixed, raised and tilted camera with a narrow field of view at each load.
 */
namespace Clv;

/// <summary>A tear in the drawing.</summary>
public class ZaveriRip : ZaveriView
{
    protected override void Start()
    {
        SimulationCamera.node.Position = new Vector3(0, 5, 10);
        SimulationCamera.node.Euler = new Vector3(23, CameraYaw, 0);
        SimulationCamera.fieldOfView = 20;
        SetFog(0, 20);
    }
}
