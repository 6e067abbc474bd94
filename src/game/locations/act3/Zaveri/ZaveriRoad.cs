namespace Clv;

/// <summary>A road that bends slightly. The camera moves along it.</summary>
public class ZaveriRoad : ZaveriView
{
    const float Seconds = 20;

    public float travelTime;

    protected override void Start()
    {
        Look(new Vector3(0, 1, 4), -6);
        eye.fieldOfView = 40;
        Fog(0, 24);
        travelTime = 0;
        if (!simulation.glitched) return;
        ZaveriNoise.main.SetLevel(0.9f);
        simulation.autoClearGhosting = false;
    }

    protected override void Update()
    {
        Travel(ref travelTime, Seconds);
        eye.node.LocalPosition = new Vector3(0, 1, Lerp.EaseIn(8, -4, travelTime));
    }
}
