namespace Clv;

/// <summary>Ends Raverav's part of the mine, and continues in the valley.</summary>
public class DavivurMineRemainsEnding : VexelBehavior
{
    protected override void Start() =>
        EventManager.AddEventListener("davivur-mine-end-raverav-segment", () => SceneChangeManager.TravelToScene("DavivurValleyOutro", titleless: true));
}
