namespace Clv;

/// <summary>Endless rows of trees. They repeat, so the camera starts again after each length.</summary>
public class ZaveriForest : ZaveriView
{
    /// <summary>The trees repeat after this distance.</summary>
    const float LoopLength = 20;
    /// <summary>How long the camera takes for that distance, in seconds.</summary>
    const float LoopDuration = 50;

    protected override void Start()
    {
        SetCamera(new Vector3(0, 1, 0), -10);
        simulationCamera.fieldOfView = 60;
        SetFog(0, 10);
        ZaveriDisplay.main.brightness = 1;
    }

    protected override void Update() => simulationCamera.node.LocalPosition = new Vector3(0, 1, -LoopLength * Clock.Cycle(1 / LoopDuration, 1));
}
