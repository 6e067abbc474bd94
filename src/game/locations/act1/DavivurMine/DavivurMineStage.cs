namespace Clv;

/// <summary>Lets Raverav get off to look at the stage, and holds the tram until she climbs back on.</summary>
public class DavivurMineStage : VexelBehavior
{
    /// <summary>Mobility on her way back, between walking (0) and running (1).</summary>
    const float Haste = 0.6f;

    public DavivurMineTram tram;
    public DavivurMineRaverav raverav;
    /// <summary>Where she gets off, on the side of the stage.</summary>
    public Node step;

    bool away, returning;
    /// <summary>Set while she waits until the tram stands and she can get off.</summary>
    Coroutine leaving;

    public void GetOff(MessageTask.Response done) => leaving = StartCoroutine(Leave(done));

    /// <summary>Works at any time of her visit. Further calls are ignored.</summary>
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
            // She only hurries after the conversation, when the player waits for her.
            raverav.characterManager.SetMobility(DialogManager.main.dialogRunning ? 0 : Haste);
            yield return null;
        }
        raverav.characterManager.SetMobility(0);
        tram.isWaiting = false;
        while (!aboard)
        {
            var before = tram.position;
            yield return null;
            // The tram may start while she is climbing on.
            raverav.entryPosition += tram.position - before;
        }
        away = returning = false;
    }
}
