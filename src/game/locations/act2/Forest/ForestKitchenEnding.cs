namespace Clv;

/// <summary>Ends act 2 when the conversation with the doctor is over and the camera has moved back.</summary>
public class ForestKitchenEnding : VexelBehavior
{
    public bool hypnotizeComplete, doctorComplete, doingEnding;

    protected override void Start()
    {
        EventManager.TriggerEvent("disable-save");
        EventManager.AddEventListener("hypnotize-complete", () => hypnotizeComplete = true);
        EventManager.AddEventListener("doctor-complete", () => doctorComplete = true);
    }

    protected override void Update()
    {
        if (doingEnding || !hypnotizeComplete || !doctorComplete) return;
        GameStateManager.SetGameVar("act-two-finished", true);
        GameStateManager.Save();
        doingEnding = true;
        SceneChangeManager.LoadEndScreen();
    }
}
