namespace Clv;

/// <summary>Ends the scene after the conversation at the doctor's door, and continues in the kitchen.</summary>
public class ForestEnd : VexelBehavior
{
    const string KitchenScene = "ForestKitchen";

    protected override void Start() => EventManager.AddEventListener("end-doctors-house-conversation", () => StartCoroutine(EnterHouse()));

    static IEnumerator<Wait> EnterHouse()
    {
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
        Actor.suppressAll = true;
        yield return new PausableWaitForSeconds(1);
        // Moving the camera away is not enough: it would still see the sky, which is not black.
        EventManager.TriggerEvent("cut-to-black");
        CameraRig.main.node.Position = new Vector3(0, 1000, 0);
        AudioManager.main.StartCoroutine(AudioManager.FadeOutListener(3));
        yield return new PausableWaitForSeconds(3);
        GameStateManager.SetGameVar("current-scene-name", KitchenScene);
        GameStateManager.Save();
        Actor.suppressAll = false;
        SceneChangeManager.PausableLoadScene(KitchenScene);
    }
}
