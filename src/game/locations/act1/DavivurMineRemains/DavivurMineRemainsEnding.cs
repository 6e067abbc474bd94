namespace Clv;

public class DavivurMineRemainsEnding : VexelBehavior
{
    protected override void Start() =>
        EventManager.AddEventListener("davivur-mine-end-raverav-segment", () => SceneChangeManager.TravelToScene("DavivurValleyOutro", titleless: true));
}
