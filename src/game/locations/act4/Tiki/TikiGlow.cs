namespace Clv;

/// <summary>Light that lies in the air like a card towards us. One with a direction shows when it is pointed at us.</summary>
public class TikiGlow : VexelBehavior
{
    public Node direction;
    /// <summary>How far around, and how softly it ends.</summary>
    public float spread = 1, softness = 1;
    public string materialProperty = "_Alpha";
    /// <summary>Somebody else says how bright it is.</summary>
    public bool dynamicIntensity;
    public float intensity = 1;

    protected override void Update()
    {
        if (Camera.Main?.node is not { } viewer) return;
        node.Forward = viewer.Forward;
        if (!direction.Exists() && !dynamicIntensity) return;
        float factor = direction.Exists() ? Math.Clamp((Turns.Angle(direction.Forward, viewer.Forward) / 180 - (1 - spread)) / (spread * softness), 0, 1) : 1;
        myRenderer.material.Set(materialProperty, factor * (dynamicIntensity ? intensity : 1));
    }
}
