namespace Clv;

/// <summary>Moves slowly towards the loudspeaker while the truck leaves, and out of the scene at the end.</summary>
public class DavivurVexelCamera : VexelBehavior
{
    const string Dolly = "DavivurVexelCamera";

    protected override void Start()
    {
        myAnimation.GetRequiredClip(Dolly).speed = 0.025f;
        EventManager.AddEventListener("start-driving", () =>
        {
            myAnimation.Play(Dolly);
            StartCoroutine(TimeUtils.Delay(Leave, DavivurVexel.Leaving));
        });
    }

    void Leave()
    {
        myAnimation.Stop();
        node.LocalPosition = new Vector3(1000, 0, 0);
        EventManager.TriggerEvent("cut-to-black");
    }

    public void OnDollyEnd() => EventManager.TriggerEvent("dolly-end");
}
