namespace Clv;

/// <summary>Closes a demonstration when its last talk says so.</summary>
public class GasStationDemo : Behaviour
{
    protected override void Start() => EventManager.AddEventListener("end-demo", () =>
    {
        InputManager.Lock();
        SceneChangeManager.LoadScene("GasStationGalleryDemoDuvavurozeVavu", true);
    });
}
