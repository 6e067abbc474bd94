namespace Clv;

/// <summary>A crystal with people inside. More of them become visible as the fog lifts.</summary>
public class ZaveriCrystal : ZaveriView
{
    const float Seconds = 10, ClearsIn = 20;

    public ZaveriSkeleton[] skeletons = [];
    public float travelTime, fogTime;

    protected override void Start()
    {
        eye.node.Position = new Vector3(0, 10, 0);
        eye.node.Euler = new Vector3(-10, Back, 0);
        eye.fieldOfView = 40;
        Fog(0, 15);
        travelTime = fogTime = 0;
        foreach (var skeleton in skeletons) skeleton.Begin();
    }

    protected override void Update()
    {
        Travel(ref travelTime, Seconds);
        Travel(ref fogTime, ClearsIn);
        eye.node.LocalPosition = new Vector3(0, 1, Lerp.EaseIn(10, 0, travelTime));
        simulation.fogFar = Lerp.EaseInOut(15, 30, fogTime, 0.5f, 0.5f);
    }
}
