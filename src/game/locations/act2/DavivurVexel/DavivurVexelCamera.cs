namespace Clv;

/// <summary>Moves slowly towards the loudspeaker while the truck leaves, and out of the scene at the end.</summary>
public class DavivurVexelCamera : VexelBehavior
{
    const string ClipName = "DavivurVexelCamera";

    protected override void Start()
    {
        myAnimation.GetRequiredClip(ClipName).Speed = 0.025f;
        EventManager.AddEventListener("start-driving", () =>
        {
            myAnimation.Play(ClipName);
            StartCoroutine(TimeUtils.Delay(LeaveScene, DavivurVexel.CurrentDepartureDuration));
        });
    }

    void LeaveScene()
    {
        myAnimation.Stop();
        node.LocalPosition = new Vector3(1000, 0, 0);
        EventManager.TriggerEvent("cut-to-black");
    }

    public void OnDollyEnd() => EventManager.TriggerEvent("dolly-end");
}
