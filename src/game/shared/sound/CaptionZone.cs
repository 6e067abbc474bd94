namespace Clv;

/// <summary>Shows a caption for a sound of the scene when the player character is in its volume.</summary>
public class CaptionZone : VexelBehavior
{
    const int SensingLayer = 2;

    public string playerTag = "Player";
    public string caption, captionTid;
    /// <summary>Seconds until the caption can be shown again, and seconds that the player character has to stay before it is shown.</summary>
    public float coolDown = 30, warmUp;
    bool wasShown, havePlayer;
    float coolDownTimer, warmUpTimer;

    protected override void Create()
    {
        if (!myCollider.Exists()) throw new InvalidOperationException("CaptionZone requires a collider.");
        myCollider.trigger = true;
        node.layer = SensingLayer;
    }

    void OnTriggerEnter(Collider other)
    {
        if (wasShown || other.node.tag != playerTag) return;
        havePlayer = true;
        warmUpTimer = warmUp;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == playerTag) havePlayer = false;
    }

    protected override void Update()
    {
        if (wasShown)
        {
            coolDownTimer = Motion.MoveTowards(coolDownTimer, 0, Clock.Delta);
            if (coolDownTimer > 0) return;
            wasShown = false;
        }
        if (!havePlayer) return;
        warmUpTimer = Motion.MoveTowards(warmUpTimer, 0, Clock.Delta);
        if (warmUpTimer > 0) return;
        wasShown = true;
        coolDownTimer = coolDown;
        Subtitler.main.LocAndShowCaption(caption, captionTid, -1);
    }
}
