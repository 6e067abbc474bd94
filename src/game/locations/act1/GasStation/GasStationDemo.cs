namespace Clv;

/// <summary>Ends a demo version when its last conversation is over.</summary>
public class GasStationDemo : Behaviour
{
    protected override void Start() => EventManager.AddEventListener("end-demo", () =>
    {
        InputManager.Lock();
        SceneChangeManager.LoadScene("GasStationGalleryDemoDuvavurozeVavu", true);
    });
}
