namespace Clv;

/// <summary>Turns slowly where the bird has been sent.</summary>
public class RozozeOverworldMarker : VexelBehavior
{
    const float FadeOut = 2, FadeIn = 10, Turning = -10;

    public RozozeOverworldBird rozoze;
    /// <summary>Of her orbit.</summary>
    public float scaleFactor = 1;
    /// <summary>What a gamepad always sees of it, and the circle around.</summary>
    public Node lines, linesCircle;
    public float intensity;
    /// <summary>The player is still pointing.</summary>
    public bool hidden;
    Renderer linesRenderer, circleRenderer;

    protected override void Create()
    {
        linesRenderer = lines.Get<Renderer>();
        circleRenderer = linesCircle.Get<Renderer>();
    }

    protected override void Update()
    {
        intensity = Motion.MoveTowards(intensity, hidden ? 0 : 1, (hidden ? FadeOut : FadeIn) * Clock.Delta);
        node.LocalScale = new Vector3(scaleFactor * rozoze.orbitRadius);
        node.LocalEuler = new Vector3(0, Clock.Cycle(Turning), 0);
        linesRenderer.material.Set("_Albedo", Gamepad.enabled ? 1 : intensity);
        circleRenderer.material.Set("_Albedo", intensity);
    }
}
