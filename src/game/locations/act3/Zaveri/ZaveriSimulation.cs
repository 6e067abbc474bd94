using Clv.UI.Classic;

namespace Clv;

/// <summary>Shows one simulation scene at a time, with a camera of its own. Without input the beam slows down.</summary>
public partial class ZaveriSimulation : VexelBehavior
{
    /// <summary>Width and height of the image, as a fraction of the display's height.</summary>
    const float Sharpness = 0.75f;

    [Singleton] public static ZaveriSimulation main;

    public Camera simulationCamera;
    /// <summary>Whether the machine is broken.</summary>
    public bool glitched;
    /// <summary>While the machine is broken, scenes with this suffix replace those without.</summary>
    public string glitchedSuffix = "-glitch";
    public bool autoClearGhosting = true, fog;
    public float fogNear, fogFar = 100;
    public float defaultBeamScale, defaultBeamSpeed, defaultNoiseLevel, defaultNoiseScale, defaultNoiseSpeed;
    public ZaveriScene[] scenes = [];
    public ZaveriScene activeScene;
    /// <summary>Number of the last request: an older one that is still waiting is dropped.</summary>
    int requests;

    protected override void Create()
    {
        foreach (var drawing in scenes.SelectMany(s => s.root.GetAllInChildren<Renderer>()))
            if (drawing.Get<ZaveriVectorLines>() == null) drawing.node.Add<ZaveriVectorLines>();
    }

    protected override void Start() => Reset();

    /// <summary>Text in other scenes must not be distorted.</summary>
    protected override void OnDestroyed() => (TextEffectSettings.teletypeGlitched, TextTeletype.glitch) = (false, default);

    public void Load(string name, float delay, bool delayIfBlank)
    {
        if (activeScene == null && !delayIfBlank)
        {
            Load(name);
            return;
        }
        Reset();
        int request = requests;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            if (request == requests) Load(name);
        }, delay));
    }

    public void Load(string name)
    {
        Reset();
        suppressAutoClear = true;
        activeScene = (glitched ? Named(name + glitchedSuffix) : null) ?? Named(name);
        if (activeScene == null) return;
        activeScene.root.Active = true;
        activeScene.root.Send("Start");
        activeScene.root.Send("ShowSubtitle");
        EventManager.TriggerEvent("zaveri-scene-loaded");
    }

    ZaveriScene Named(string name) => Array.FindLast(scenes, s => s.name == name);

    /// <summary>Hides the active scene, clears the glass, and restores all defaults.</summary>
    public void Reset()
    {
        requests++;
        activeScene = null;
        autoClearGhosting = true;
        suppressSlowdown = false;
        foreach (var scene in scenes) scene.root.Active = false;

        var display = ZaveriDisplay.main;
        display.brightness = display.ghosting = 1;
        display.beamScale = defaultBeamScale;
        display.beamSpeed = defaultBeamSpeed;
        var noise = ZaveriNoise.main;
        noise.noiseScale = defaultNoiseScale;
        noise.noiseSpeed = defaultNoiseSpeed;
        noise.SetLevel(defaultNoiseLevel);

        simulationCamera.node.SetPositionAndRotation(default, Quaternion.Identity);
        Subtitler.main.ClearLoc();
        display.ClearGhosting();
        targetSlowdown = 0;
    }

    protected override void Update()
    {
        TextEffectSettings.teletypeGlitched = glitched;
        TextTeletype.glitch = glitched ? Vector2.One : default;
        SlowDown();
    }

    protected override void LateUpdate()
    {
        FitTheGlass();
        ShowTheShaders();
        if (!suppressAutoClear && autoClearGhosting) ClearBehindTheCamera();
        RememberTheCamera();
        suppressAutoClear = false;
    }

    /// <summary>Adapts the image to the resolution of the display.</summary>
    void FitTheGlass()
    {
        if (simulationCamera.target is { } glass) glass.width = glass.height = (int)(Devices.Display.Height * Sharpness);
    }

    void ShowTheShaders()
    {
        var all = Material.Global;
        all.Set("_ZaveriMV", simulationCamera.View);
        all.Set("_ZaveriMVP", simulationCamera.View * simulationCamera.Projection);
        all.Set("_ZaveriFogNear", fog ? fogNear : 0);
        all.Set("_ZaveriFogFar", fog ? fogFar : float.PositiveInfinity);
        all.Set("_ZaveriAspectCorrection", View.width / (float)View.height);
    }
}
