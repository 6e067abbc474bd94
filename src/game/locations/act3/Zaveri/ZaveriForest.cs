namespace Clv;

/// <summary>Endless rows of trees. They repeat, so the camera starts again after each length.</summary>
public class ZaveriForest : ZaveriView
{
    /// <summary>The trees repeat after this distance.</summary>
    const float Length = 20;
    /// <summary>How long the camera takes for that distance, in seconds.</summary>
    const float Seconds = 50;

    protected override void Start()
    {
        Look(new Vector3(0, 1, 0), -10);
        eye.fieldOfView = 60;
        Fog(0, 10);
        ZaveriDisplay.main.brightness = 1;
    }

    protected override void Update() => eye.node.LocalPosition = new Vector3(0, 1, -Length * Clock.Cycle(1 / Seconds, 1));
}
