namespace Clv;

/// <summary>Endless rows of trees. They repeat, so the camera jumps back after <see cref="LoopLength"/>.</summary>
public class ZaveriForest : ZaveriView
{
    /// <summary>Distance after which the trees repeat, in metres.</summary>
    const float LoopLength = 20;
    /// <summary>Seconds in which the camera covers <see cref="LoopLength"/>.</summary>
    const float LoopDuration = 50;

    protected override void Start()
    {
        SetCamera(new Vector3(0, 1, 0), -10);
        SimulationCamera.fieldOfView = 60;
        SetFog(0, 10);
        ZaveriDisplay.main.brightness = 1;
    }

    protected override void Update() => SimulationCamera.node.LocalPosition = new Vector3(0, 1, -LoopLength * Clock.Cycle(1 / LoopDuration, 1));
}
