namespace Clv;

/// <summary>The glow of a lantern in the forest. It fades from behind the trees to in front of them as the lantern moves deeper inside.</summary>
public class GroveLight : VexelBehavior
{
    public Node follow;
    public Node backGlow, frontGlow;
    /// <summary>World z at which only the back glow is visible, and at which only the front glow is.</summary>
    public Vector2 depthRange = new(0, 10);
    public float backdropFactor = 1;
    Renderer backRenderer, frontRenderer;

    protected override void Start() => (backRenderer, frontRenderer) = (backGlow.Get<Renderer>(), frontGlow.Get<Renderer>());

    protected override void LateUpdate()
    {
        var position = node.Position = follow.Position;
        float depth = (position.Z - depthRange.X) / (depthRange.Y - depthRange.X), frontBrightness = Math.Clamp(depth, 0, 1);
        if (depth < 0) depth *= backdropFactor;
        backGlow.Position = position with { Z = backGlow.Position.Z };
        frontGlow.Position = position with { Z = frontGlow.Position.Z };
        backRenderer.material.Set("_Albedo", 1 - MathF.Abs(depth));
        frontRenderer.material.Set("_Albedo", frontBrightness);
    }
}
