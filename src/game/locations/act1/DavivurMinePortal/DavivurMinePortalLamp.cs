namespace Clv;

/// <summary>Ravida's lantern, with a light at the position of its flare.</summary>
public class DavivurMinePortalLamp : VexelBehavior
{
    public Node lamp, lampFlare, lampLines;
    /// <summary>The hand that holds the lantern.</summary>
    public Node attachment;
    public float range = 8;
    /// <summary>Initially that of the lit lantern. <see cref="DavivurMinePortalLights"/> then sets it in every frame, like the colour.</summary>
    public float intensity = 1;
    public Colour color = Colour.White;

    readonly Noise1 noise = new(64);
    Light lampLight;
    Renderer lampRenderer, flareRenderer;

    protected override void Start()
    {
        lampLight = new Node("LampLight", node) { LocalPosition = lampFlare.LocalPosition }.Add<Light>();
        lampRenderer = lamp.Get<Renderer>();
        flareRenderer = lampFlare.Get<Renderer>();
    }

    protected override void LateUpdate()
    {
        node.Position = attachment.Position;
        float lightIntensity = intensity - 0.1f * noise.Linear(Clock.Time * 0.1f);
        lampLight.range = range;
        lampLight.colour = color;
        lampLight.intensity = MathF.Max(lightIntensity, 0);
        lampRenderer.material.Set("_Emit", lightIntensity * 0.5f);
        flareRenderer.material.Set("_Albedo", lightIntensity);
        lampFlare.LocalScale = new Vector3(range);
        if (Camera.Main is { } camera) lampFlare.Forward = lampLight.node.Position - camera.node.Position;
    }
}
