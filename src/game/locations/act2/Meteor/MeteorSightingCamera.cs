namespace Clv;

/// <summary>Heads go back, slowly.</summary>
public class MeteorSightingCamera : VexelBehavior
{
    const string Rise = "MeteorSightingCamera";

    protected override void Start()
    {
        myAnimation.GetRequiredClip(Rise).speed = 0.02f;
        EventManager.AddEventListener("begin-meteor-event", () => myAnimation.Play(Rise));
    }

    public void OnEnterMeteor() => EventManager.TriggerEvent("enter-meteor");
}
