using Clv.UI.Classic;

namespace Clv;

/// <summary>Shows one simulation scene at a time, with a camera of its own.</summary>
public partial class ZaveriSimulation : VexelBehavior
{
    /// <summary>Width and height of the image, as a fraction of the display's height.</summary>
    const float ResolutionScale = 0.75f;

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
    int requestCount;

    protected override void Create()
    {
        foreach (var renderer in scenes.SelectMany(s => s.root.GetAllInChildren<Renderer>()))
            if (renderer.Get<ZaveriVectorLines>() == null) renderer.node.Add<ZaveriVectorLines>();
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
        int request = requestCount;
        StartCoroutine(TimeUtils.Delay(() =>
        {
            if (request == requestCount) Load(name);
        }, delay));
    }

    public void Load(string name)
    {
        Reset();
        suppressAutoClear = true;
        activeScene = (glitched ? FindScene(name + glitchedSuffix) : null) ?? FindScene(name);
        if (activeScene == null) return;
        activeScene.root.IsActive = true;
        activeScene.root.Send("Start");
        activeScene.root.Send("ShowSubtitle");
        EventManager.TriggerEvent("zaveri-scene-loaded");
    }

    ZaveriScene FindScene(string name) => Array.FindLast(scenes, s => s.name == name);

    /// <summary>Hides the active scene and its subtitle, clears the glass, and resets the camera, the beam and its noise.</summary>
    public void Reset()
    {
        requestCount++;
        activeScene = null;
        autoClearGhosting = true;
        suppressSlowdown = false;
        foreach (var scene in scenes) scene.root.IsActive = false;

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
        UpdateSlowdown();
    }

    protected override void LateUpdate()
    {
        ResizeTarget();
        SetShaderGlobals();
        if (!suppressAutoClear && autoClearGhosting) ClearGhostingAtRest();
        StoreCameraState();
        suppressAutoClear = false;
    }

    /// <summary>Adapts the image to the resolution of the display.</summary>
    void ResizeTarget()
    {
        if (simulationCamera.target is { } target) target.Width = target.Height = (int)(Devices.Display.Height * ResolutionScale);
    }

    void SetShaderGlobals()
    {
        var globals = Material.Global;
        globals.Set("_ZaveriMV", simulationCamera.View);
        globals.Set("_ZaveriMVP", simulationCamera.View * simulationCamera.Projection);
        globals.Set("_ZaveriFogNear", fog ? fogNear : 0);
        globals.Set("_ZaveriFogFar", fog ? fogFar : float.PositiveInfinity);
        globals.Set("_ZaveriAspectCorrection", View.width / (float)View.height);
    }
}
