/*
 * Holds this node just above the ground under Rozoze and scrolls the ring texture.
 */
namespace Clv;

/// <summary>Rings that spread over the ground below Rozoze.</summary>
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
        // 5 / Tau is about 0.8, so at timeScale 1 a cycle takes about 1.26 seconds.
        ring.material.textureOffset = new Vector2(0, Clock.Cycle(-5 * timeScale / MathF.Tau, 1) - phase);
    }
}
