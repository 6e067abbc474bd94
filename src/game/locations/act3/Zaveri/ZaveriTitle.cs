namespace Clv;

/// <summary>A title that is replaced by its simulation scene after some seconds.</summary>
public class ZaveriTitle : VexelBehavior
{
    const float TitleDuration = 4;

    /// <summary>Name of the simulation scene that follows.</summary>
    public string nextScene = "";
    public string subtitle = "", subtitleTid = "";
    public float loadTimeout;
    public bool showingSubtitle;

    protected override void Start()
    {
        PrepareTitleView();
        if (ZaveriSimulation.main.glitched) ZaveriNoise.main.SetLevel(0.8f);
        loadTimeout = TitleDuration;
    }

    /// <summary>Sets the camera for a title, reduces the brightness of the beam, and switches off the fog.</summary>
    internal static void PrepareTitleView()
    {
        var simulation = ZaveriSimulation.main;
        ZaveriDisplay.main.brightness = 0.25f;
        simulation.simulationCamera.node.LocalPosition = new Vector3(0, 0, 5);
        simulation.simulationCamera.node.LocalEuler = new Vector3(0, 180, 0);
        simulation.simulationCamera.fieldOfView = 60;
        simulation.fog = false;
    }

    public void ShowSubtitle() => showingSubtitle = ShowTranslation(subtitle, subtitleTid);

    /// <summary>Shows the translation as a subtitle, because the machine only writes English. Returns false if there is none.</summary>
    internal static bool ShowTranslation(string subtitle, string tid)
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
