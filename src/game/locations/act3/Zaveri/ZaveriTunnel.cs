namespace Clv;

/// <summary>The same road, from below. The camera moves along it.</summary>
public class ZaveriTunnel : ZaveriView
{
    const float Seconds = 50;

    public float travelTime;

    protected override void Start()
    {
        Look(new Vector3(0, 1, 0), 0);
        eye.fieldOfView = 60;
        Fog(0, 10);
        travelTime = 0;
    }

    protected override void Update()
    {
        Travel(ref travelTime, Seconds);
        eye.node.LocalPosition = new Vector3(0, 1, Lerp.EaseIn(0, -32, travelTime));
    }
}
