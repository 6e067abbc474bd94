namespace Clv;

/// <summary>A title that makes room for the drawing it belongs to.</summary>
public class ZaveriTitle : VexelBehavior
{
    const float Shown = 4;

    /// <summary>The drawing that follows.</summary>
    public string nextScene = "";
    public string subtitle = "", subtitleTid = "";
    public float loadTimeout;
    public bool showingSubtitle;

    protected override void Start()
    {
        Begin();
        if (ZaveriSimulation.main.glitched) ZaveriNoise.main.SetLevel(0.8f);
        loadTimeout = Shown;
    }

    /// <summary>Titles stand where the beam begins, and are drawn with little of it.</summary>
    internal static void Begin()
    {
        var simulation = ZaveriSimulation.main;
        ZaveriDisplay.main.brightness = 0.25f;
        simulation.simulationCamera.node.LocalPosition = new Vector3(0, 0, 5);
        simulation.simulationCamera.node.LocalEuler = new Vector3(0, 180, 0);
        simulation.simulationCamera.fieldOfView = 60;
        simulation.fog = false;
    }

    public void ShowSubtitle() => showingSubtitle = Translate(subtitle, subtitleTid);

    /// <summary>The machine only writes English; others read it below.</summary>
    internal static bool Translate(string subtitle, string tid)
    {
        if (LocManager.main.IsEnglish || string.IsNullOrEmpty(tid)) return false;
        Subtitler.main.LocAndSet(subtitle, tid, Subtitler.main.layer_loc, float.PositiveInfinity);
        return true;
    }

    protected override void Update()
    {
        if (loadTimeout == 0) return;
        loadTimeout = TimeUtils.CountDown(loadTimeout);
        if (loadTimeout > 0) return;
        if (showingSubtitle) ClearSubtitle();
        if (nextScene != "") ZaveriSimulation.main.Load(nextScene, 1.5f, false);
    }

    public void ClearSubtitle()
    {
        Subtitler.main.ClearLoc();
        ZaveriDisplay.main.ClearGhosting();
        showingSubtitle = false;
    }
}
