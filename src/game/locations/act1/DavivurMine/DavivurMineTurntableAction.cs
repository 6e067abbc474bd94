namespace Clv;

/// <summary>The talk at the crossing begins when the tram stands on the deck. Nobody has to walk anywhere.</summary>
public class DavivurMineTurntableAction : DialogAction
{
    public DavivurMineTurntable turntable;
    public DavivurMineTramCharacter driver;

    public override void Lock()
    {
        // However long the tram takes.
        panicTimeout = 0;
        base.Lock();
        playerReady = false;
        turntable.FetchTram(true);
    }

    protected override void Update()
    {
        if (!playerReady && actor.activeAction == this && turntable.hasTram)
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
        // Nobody talked, so nothing turns that would give the steering back.
        if (!turntable.isBusy) turntable.trigger.disableInput = false;
    }
}
