namespace Clv;

/// <summary>Switches the brightness of all objects that one lamp illuminates. The lamp turns on faster than it turns off.</summary>
public class TugboatLightswitch : VexelBehavior
{
    public string propertyName = "_Albedo";
    public float minFactor = 0.5f, maxFactor = 1;
    public float minSpeed = 4, maxSpeed = 10;
    public bool initial;
    public List<Renderer> renderers = [];

    public float lightValue, lightTarget;
    /// <summary>Whether to refresh in every frame, for an <see cref="additive"/> that flickers.</summary>
    public bool continuous;
    /// <summary>Brightness that another light source adds, from 0 to 1.</summary>
    public float additive;

    protected override void Start()
    {
        lightValue = lightTarget = initial ? 1 : 0;
        Refresh();
    }

    public void TurnOn() => lightTarget = 1;
    public void TurnOff() => lightTarget = 0;
    public void Toggle() => lightTarget = lightTarget > 0 ? 0 : 1;

    public void ToggleImmediate()
    {
        Toggle();
        lightValue = lightTarget;
        Refresh();
    }

    void Refresh()
    {
        float brightness = minFactor + (maxFactor - minFactor) * Math.Clamp(lightValue + additive, 0, 1);
        foreach (var renderer in renderers) renderer.material.Set(propertyName, brightness);
    }

    protected override void Update()
    {
        if (lightValue != lightTarget || continuous) Refresh();
        lightValue = Motion.MoveTowards(lightValue, lightTarget, Clock.Delta * (lightTarget > 0 ? maxSpeed : minSpeed));
    }
}
