namespace Clv;

/// <summary>Raverav gets off to see the stage, and the tram waits until she is back and has got hold of it.</summary>
public class DavivurMineStage : VexelBehavior
{
    /// <summary>Between a walk and a run.</summary>
    const float Haste = 0.6f;

    public DavivurMineTram tram;
    public DavivurMineRaverav raverav;
    /// <summary>Where she gets off, on the side of the stage.</summary>
    public Node step;

    bool away, returning;
    /// <summary>She waits until she can get off.</summary>
    Coroutine leaving;

    public void GetOff(MessageTask.Response done) => leaving = StartCoroutine(Leave(done));

    /// <summary>Wherever she has got to; once is enough.</summary>
    public void ComeBack()
    {
        leaving?.Stop();
        if (away && !returning) StartCoroutine(Return());
    }

    IEnumerator<Wait> Leave(MessageTask.Response done)
    {
        while (away || tram.velocity != 0) yield return null;
        leaving = null;
        away = tram.isWaiting = true;
        var usual = raverav.tramUnmountTransform;
        raverav.tramUnmountTransform = step;
        raverav.UnmountTram(null);
        while (raverav.movingFromTram) yield return null;
        raverav.tramUnmountTransform = usual;
        done();
    }

    IEnumerator<Wait> Return()
    {
        returning = true;
        while (raverav.movingFromTram) yield return null;
        bool aboard = false;
        raverav.MountTram(() => aboard = true);
        while (!aboard && !raverav.movingToTram)
        {
            // Once the talk is over he waits for her.
            raverav.characterManager.SetMobility(DialogManager.main.dialogRunning ? 0 : Haste);
            yield return null;
        }
        raverav.characterManager.SetMobility(0);
        tram.isWaiting = false;
        while (!aboard)
        {
            var before = tram.position;
            yield return null;
            // It may set off with her on the step.
            raverav.entryPosition += tram.position - before;
        }
        away = returning = false;
    }
}
