namespace Clv;

/// <summary>Lets rain fall, by scrolling its material.</summary>
public class MuseumRainHaze : VexelBehavior
{
    public float speed = 1;

    protected override void Update()
    {
        var material = myRenderer.material;
        material.textureOffset = material.textureOffset with { Y = Clock.Cycle(speed, 1000) };
    }
}
