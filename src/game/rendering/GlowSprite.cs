namespace Clv;

/// <summary>A glow that can face the camera. With a <see cref="direction"/>, it is brightest when the light shines against the camera's view direction.</summary>
public class GlowSprite : VexelBehavior
{
    public bool faceCamera = true;
    /// <summary>The light shines along this node's forward axis. If not set, it shines in all directions.</summary>
    public Node direction;
    /// <summary>Width of the beam (1 reaches 180 degrees from its axis), and the fraction of it over which the light fades.</summary>
    public float spread = 1, softness = 1;
    public string materialProperty = "_Albedo";
    public float intensity = 1;

    protected override void LateUpdate()
    {
        if (Camera.Main?.node is not { } viewer) return;
        if (faceCamera) node.LookAt(viewer.Position, viewer.Up);
        float strength = intensity;
        if (direction.Exists())
        {
            float angleFraction = Rotations.Angle(direction.Forward, viewer.Forward) / 180;
            strength *= Math.Clamp((angleFraction - (1 - spread)) / (spread * softness), 0, 1);
        }
        foreach (var material in myRenderer.Materials) material.Set(materialProperty, strength);
        myRenderer.enabled = strength > 0;
    }
}
