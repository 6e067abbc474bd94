namespace Clv;

/// <summary>Changes the light with the depth of the player character: at the top, the vault is lit; further down, a glow follows the player character.</summary>
public class HotmkLighting : VexelBehavior
{
    public Light ambientLight;
    /// <summary>Z position of the glow in the camera's pivot, with the player character at the top and at the bottom, in metres.</summary>
    public float playerGlowNear, playerGlowFar;
    /// <summary>The node that the light follows. If empty, it follows the player character.</summary>
    public Node player;
    public Node playerGlow, ceiling, drips, ambientGlow;
    /// <summary>A light around the player character in the lower half of the hall, where characters are small.</summary>
    public Node lantern;
    /// <summary>The light of the ring, which fades out on the way down.</summary>
    public Light ceilingLight;
    public float playerGlowAlbedo;
    float ceilingIntensity;
    Renderer glowRenderer;
    Renderer[] upperRenderers;

    protected override void Start()
    {
        ceilingIntensity = ceilingLight.intensity;
        glowRenderer = playerGlow.Get<Renderer>();
        upperRenderers = [ceiling.Get<Renderer>(), drips.Get<Renderer>(), ambientGlow.Get<Renderer>()];
    }

    protected override void LateUpdate()
    {
        var camera = HotmkCamera.main;
        float depth = camera.normalizedLocation, depthFraction = Lerp.EaseInOut(0, 1, depth, 0.1f, 0.9f);
        ambientLight.range = 40 + 60 * depthFraction;
        ambientLight.intensity = 0.4f + 0.4f * depthFraction;
        ambientLight.node.LocalPosition = ambientLight.node.LocalPosition with { Y = -25 - 25 * depthFraction };
        ceilingLight.enabled = depthFraction < 0.9f;
        ceilingLight.intensity = ceilingIntensity * (1 - depthFraction);
        FollowPlayer(camera, depth);
        foreach (var renderer in upperRenderers)
        {
            renderer.enabled = depthFraction < 1;
            renderer.material.Set("_Albedo", 1 - depthFraction);
        }
    }

    void FollowPlayer(HotmkCamera camera, float depth)
    {
        if ((player.OrNull() ?? camera.player.OrNull()?.node) is not { } followedNode) return;
        float clampedDepth = Math.Clamp(depth, 0, 1);
        playerGlow.LocalPosition = new Vector3(camera.orbitTransform.PointToLocal(followedNode.Position).X, -20 - 40 * clampedDepth, playerGlowNear + (playerGlowFar - playerGlowNear) * clampedDepth);
        lantern.IsActive = clampedDepth > 0.5f;
        lantern.Position = followedNode.Position;
        playerGlowAlbedo = Lerp.Linear(0, 1, depth, 0.1f, 0.25f);
        glowRenderer.enabled = playerGlowAlbedo > 0;
        glowRenderer.material.Set("_Albedo", playerGlowAlbedo);
    }
}
