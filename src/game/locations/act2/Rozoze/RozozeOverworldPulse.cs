namespace Clv;

/// <summary>A ring that runs out over the land below the bird, as from something heavy that goes by.</summary>
public class RozozeOverworldPulse : VexelBehavior
{
    const float Height = 0.01f;

    public Node rozoze, pulse;
    public float timeScale = 1, phase;
    Renderer ring;

    protected override void Create() => ring = pulse.Get<Renderer>();

    protected override void Update()
    {
        node.Position = rozoze.Position with { Y = Height };
        ring.material.textureOffset = new Vector2(0, Clock.Cycle(-5 * timeScale / MathF.Tau, 1) - phase);
    }
}
