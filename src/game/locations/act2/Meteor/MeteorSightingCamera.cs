namespace Clv;

/// <summary>Moves the view up to the sky, and starts the meteor on the way.</summary>
public class MeteorSightingCamera : VexelBehavior
{
    const string ClipName = "MeteorSightingCamera";

    protected override void Start()
    {
        myAnimation.GetRequiredClip(ClipName).Speed = 0.02f;
        EventManager.AddEventListener("begin-meteor-event", () => myAnimation.Play(ClipName));
    }

    public void OnEnterMeteor() => EventManager.TriggerEvent("enter-meteor");
}
