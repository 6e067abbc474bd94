namespace Clv;

/// <summary>Somebody opens the door, and the forest stays outside.</summary>
public class ForestEnd : VexelBehavior
{
    const string Kitchen = "ForestKitchen";

    protected override void Start() => EventManager.AddEventListener("end-doctors-house-conversation", () => StartCoroutine(GoIn()));

    static IEnumerator<Wait> GoIn()
    {
        Marker.main.Lock();
        EventManager.TriggerEvent("disable-input");
        Actor.suppressAll = true;
        yield return new PausableWaitForSeconds(1);
        // Far above there is only sky, and that is not dark enough.
        EventManager.TriggerEvent("cut-to-black");
        CameraRig.main.node.Position = new Vector3(0, 1000, 0);
        AudioManager.main.StartCoroutine(AudioManager.FadeOutListener(3));
        yield return new PausableWaitForSeconds(3);
        GameStateManager.SetGameVar("current-scene-name", Kitchen);
        GameStateManager.Save();
        Actor.suppressAll = false;
        SceneChangeManager.PausableLoadScene(Kitchen);
    }
}
