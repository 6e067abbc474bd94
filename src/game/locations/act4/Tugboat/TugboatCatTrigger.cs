namespace Clv;

/// <summary>Makes the cat meow now and then while the player character is near.</summary>
public class TugboatCatTrigger : PresenceVolume
{
    public float meowMinTime = 2, meowMaxTime = 10;
    public float meowTime;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == otherTag) ResetMeowTime();
    }

    void ResetMeowTime() => meowTime = SharedRandom.Range(meowMinTime, meowMaxTime);

    protected override void Update()
    {
        if (!havePlayer) return;
        meowTime = Motion.MoveTowards(meowTime, 0, Clock.Delta);
        if (meowTime > 0) return;
        TugboatCat.main.OrNull()?.Meow();
        ResetMeowTime();
    }
}
