namespace Clv;

/// <summary>A glow that turns to the viewer, and shines only as far as it shines towards them.</summary>
public class GlowSprite : VexelBehavior
{
    public bool faceCamera = true;
    /// <summary>Where it shines; in all directions when there is none.</summary>
    public Node direction;
    /// <summary>How far around, and how softly it ends.</summary>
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
            float away = Rotations.Angle(direction.Forward, viewer.Forward) / 180;
            strength *= Math.Clamp((away - (1 - spread)) / (spread * softness), 0, 1);
        }
        foreach (var material in myRenderer.Materials) material.Set(materialProperty, strength);
        myRenderer.enabled = strength > 0;
    }
}
