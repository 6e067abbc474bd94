namespace Clv;

/// <summary>Marks Rozoze's target.</summary>
public class RozozeOverworldMarker : VexelBehavior
{
    const float FadeOutSpeed = 2, FadeInSpeed = 10, RotationSpeed = -10;

    public RozozeOverworldBird rozoze;
    /// <summary>Size in relation to the radius of her orbit.</summary>
    public float scaleFactor = 1;
    /// <summary>Lines that are always visible with a gamepad, and the circle between them.</summary>
    public Node lines, linesCircle;
    public float intensity;
    /// <summary>Whether the marker fades out. It is hidden while the player still chooses the target.</summary>
    public bool hidden;
    Renderer linesRenderer, circleRenderer;

    protected override void Create()
    {
        linesRenderer = lines.Get<Renderer>();
        circleRenderer = linesCircle.Get<Renderer>();
    }

    protected override void Update()
    {
        intensity = Motion.MoveTowards(intensity, hidden ? 0 : 1, (hidden ? FadeOutSpeed : FadeInSpeed) * Clock.Delta);
        node.LocalScale = new Vector3(scaleFactor * rozoze.orbitRadius);
        node.LocalEuler = new Vector3(0, Clock.Cycle(RotationSpeed), 0);
        linesRenderer.material.Set("_Albedo", Gamepad.enabled ? 1 : intensity);
        circleRenderer.material.Set("_Albedo", intensity);
    }
}
