namespace Clv;

/// <summary>Rows of trees without an end: after each length one begins again.</summary>
public class ZaveriForest : ZaveriView
{
    const float Length = 20, Seconds = 50;

    protected override void Start()
    {
        Look(new Vector3(0, 1, 0), -10);
        eye.fieldOfView = 60;
        Fog(0, 10);
        ZaveriDisplay.main.brightness = 1;
    }

    protected override void Update() => eye.node.LocalPosition = new Vector3(0, 1, -Length * Clock.Cycle(1 / Seconds, 1));
}
