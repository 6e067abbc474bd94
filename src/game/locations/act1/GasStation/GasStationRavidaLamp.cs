namespace Clv;

/// <summary>The lamp itself: its light, and the flare that one sees of it.</summary>
public class GasStationRavidaLamp : VexelBehavior
{
    public static GasStationRavidaLamp main;

    /// <summary>A clip writes it.</summary>
    public float intensity;
    readonly Noise1 noise = new(64);
    Light lampLight;
    Renderer lampFlare;
    Node lantern;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        lampLight = Find("LampLight").Get<Light>();
        lampFlare = Find("LampFlare").Get<Renderer>();
        lantern = Find("Lantern");
    }

    protected override void Start()
    {
        EventManager.AddEventListener("gamevar-changed", ShowWhileCarried);
        ShowWhileCarried();
    }

    void ShowWhileCarried() => lantern.Active = GameStateManager.CheckCondition("one:lamp-given+!one:returned-lamp", false);

    protected override void LateUpdate()
    {
        float flicker = 0.1f * noise.Linear(0.1f * Clock.Time);
        lampLight.intensity = 0.5f * intensity - flicker;
        lampFlare.material.Set("_Albedo", intensity - flicker);
        lampFlare.node.LocalScale = new Vector3(lampLight.range);
        lampFlare.node.Position = lampLight.node.Position;
        if (Camera.Main is { } camera) lampFlare.node.Forward = lampLight.node.Position - camera.node.Position;
    }
}
