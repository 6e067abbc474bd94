namespace Clv;

/// <summary>Ends a demo version at the event "end-demo".</summary>
public class GasStationDemo : Behaviour
{
    protected override void Start() => EventManager.AddEventListener("end-demo", () =>
    {
        InputManager.Lock();
        SceneChangeManager.LoadScene("GasStationGalleryDemoDuvavurozeVavu", true);
    });
}
