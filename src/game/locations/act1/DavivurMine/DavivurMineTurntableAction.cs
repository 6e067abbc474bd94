namespace Clv;

/// <summary>Conversation at the turntable. It starts when the tram has stopped there, and the player character stays aboard.</summary>
public class DavivurMineTurntableAction : DialogAction
{
    public DavivurMineTurntable turntable;
    public DavivurMineTramCharacter driver;

    public override void Lock()
    {
        // No timeout: the tram may take any time to arrive.
        panicTimeout = 0;
        base.Lock();
        playerReady = false;
        turntable.FetchTram(true);
    }

    protected override void Update()
    {
        if (!playerReady && actor.activeAction == this && turntable.HasTram)
        {
            driver.lookDirectionBias = 1;
            playerReady = true;
        }
        base.Update();
    }

    public override void OnActionEnd()
    {
        base.OnActionEnd();
        driver.lookDirectionBias = 0;
        // If the conversation has started no turn, the turntable will not enable the input again.
        if (!turntable.isBusy) turntable.trigger.disableInput = false;
    }
}
