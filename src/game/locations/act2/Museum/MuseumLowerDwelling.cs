namespace Clv;

/// <summary>A house on the lower floor, which lights up while the player character is in this volume.</summary>
public class MuseumLowerDwelling : VexelBehavior
{
    /// <summary>Change of the intensity per second.</summary>
    const float BrightenSpeed = 5, DarkenSpeed = 0.3f;

    /// <summary>Lights that are switched by events.</summary>
    public Node[] emitObjects = [];
    /// <summary>Brightness follows the intensity. Hidden in the dark.</summary>
    public Node[] lightObjects = [];
    /// <summary>Keep <see cref="dimFactor"/> of their brightness in the dark.</summary>
    public Node[] dimmedObjects = [];
    /// <summary>Black in the dark.</summary>
    public Node[] blackoutObjects = [];
    /// <summary>Fade out as the house lights up, and fade in.</summary>
    public Node[] fadeoutObjects = [], fadeinObjects = [];
    /// <summary>Blend between a dark and a lit look.</summary>
    public Node[] blends = [];
    public float dimFactor = 0.1f;
    public string lightsOnEvent = "", lightsOffEvent = "";
    public float intensity, intensityTarget;

    Renderer[] emitRenderers, lightRenderers, dimmedRenderers, blackoutRenderers, fadeoutRenderers, fadeinRenderers, blendRenderers;

    protected override void Start()
    {
        (emitRenderers, lightRenderers, dimmedRenderers, blackoutRenderers) = (GetRenderers(emitObjects), GetRenderers(lightObjects), GetRenderers(dimmedObjects), GetRenderers(blackoutObjects));
        (fadeoutRenderers, fadeinRenderers, blendRenderers) = (GetRenderers(fadeoutObjects), GetRenderers(fadeinObjects), GetRenderers(blends));
        OnLightsOff();
        if (lightsOnEvent != "") EventManager.AddEventListener(lightsOnEvent, OnLightsOn);
        if (lightsOffEvent != "") EventManager.AddEventListener(lightsOffEvent, OnLightsOff);
    }

    internal static Renderer[] GetRenderers(Node[] nodes) => Array.ConvertAll(nodes, t => t.Get<Renderer>());

    public void OnLightsOn() => SetProperty(emitRenderers, "_Albedo", 1, true);
    public void OnLightsOff() => SetProperty(emitRenderers, "_Albedo", 0, true);

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") intensityTarget = 1;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") intensityTarget = 0;
    }

    protected override void Update()
    {
        intensity = Motion.MoveTowards(intensity, intensityTarget, Clock.Delta * (intensityTarget > 0 ? BrightenSpeed : DarkenSpeed));
        SetProperty(lightRenderers, "_Albedo", intensity, true);
        SetProperty(dimmedRenderers, "_Albedo", dimFactor + (1 - dimFactor) * Math.Clamp(intensity, 0, 1));
        SetProperty(blackoutRenderers, "_Albedo", intensity);
        SetProperty(fadeoutRenderers, "_Alpha", 1 - intensity);
        SetProperty(fadeinRenderers, "_Alpha", intensity, true);
        SetProperty(blendRenderers, "_Blend", intensity);
    }

    static void SetProperty(Renderer[] renderers, string property, float value, bool hidesAtZero = false)
    {
        foreach (var renderer in renderers)
        {
            renderer.material.Set(property, value);
            if (hidesAtZero) renderer.node.IsActive = value > 0;
        }
    }
}
