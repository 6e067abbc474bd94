namespace Clv;

/// <summary>A tunnel: in the machine's story, the road of <see cref="ZaveriRoad"/> seen from below. The camera moves along it.</summary>
public class ZaveriTunnel : ZaveriView
{
    const float TravelDuration = 50;

    public float travelTime;

    protected override void Start()
    {
        SetCamera(new Vector3(0, 1, 0), 0);
        SimulationCamera.fieldOfView = 60;
        SetFog(0, 10);
        travelTime = 0;
    }

    protected override void Update()
    {
        Advance(ref travelTime, TravelDuration);
        SimulationCamera.node.LocalPosition = new Vector3(0, 1, Lerp.EaseIn(0, -32, travelTime));
    }
}
