namespace Clv;

/// <summary>The title with the machine's name. A part of it has several drawings, and each noise peak shows the next one.</summary>
public class ZaveriTitleZaveri : VexelBehavior
{
    public Node[] frames = [];
    public string subtitle = "", subtitleTid = "";
    public int frameCursor;
    bool eventsAdded;

    protected override void Start()
    {
        ZaveriTitle.PrepareTitleView();
        ZaveriNoise.main.SetLevel(0.7f);
        Show(0);
        if (eventsAdded) return;
        eventsAdded = true;
        EventManager.AddEventListener("vector-glitch-peak", OnGlitchPeak);
    }

    public void OnGlitchPeak() => Show((frameCursor + 1) % frames.Length);

    void Show(int frame)
    {
        frameCursor = frame;
        for (int i = 0; i < frames.Length; i++) frames[i].IsActive = i == frame;
    }

    public void ShowSubtitle() => ZaveriTitle.ShowTranslation(subtitle, subtitleTid);

    public void ClearSubtitle()
    {
        Subtitler.main.ClearLoc();
        ZaveriDisplay.main.ClearGhosting();
    }
}
