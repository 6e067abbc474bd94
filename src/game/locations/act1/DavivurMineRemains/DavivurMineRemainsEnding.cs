namespace Clv;

/// <summary>The way out of the mountain ends before the shack.</summary>
public class DavivurMineRemainsEnding : VexelBehavior
{
    protected override void Start() =>
        EventManager.AddEventListener("davivur-mine-end-raverav-segment", () => SceneChangeManager.TravelToScene("DavivurValleyOutro", titleless: true));
}
