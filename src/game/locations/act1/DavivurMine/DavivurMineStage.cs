namespace Clv;

/// <summary>Lets Raverav get off to look at the stage, and holds the tram until she begins to climb back on.</summary>
public class DavivurMineStage : VexelBehavior
{
    /// <summary>Mobility with which she hurries back, between walking (0) and running (1).</summary>
    const float ReturnMobility = 0.6f;

    public DavivurMineTram tram;
    public DavivurMineRaverav raverav;
    /// <summary>Where she gets off, on the side of the stage.</summary>
    public Node exitPosition;

    bool isAway, isReturning;
    /// <summary>Waits until the tram has stopped, so that Raverav can get off.</summary>
    Coroutine leaveCoroutine;

    public void GetOff(MessageTask.Response done) => leaveCoroutine = StartCoroutine(LeaveTram(done));

    /// <summary>Ends Raverav's visit to the stage, even if she has not got off yet. Further calls are ignored.</summary>
    public void ComeBack()
    {
        leaveCoroutine?.Stop();
        if (isAway && !isReturning) StartCoroutine(ReturnToTram());
    }

    IEnumerator<Wait> LeaveTram(MessageTask.Response done)
    {
        // Coroutines begin at once. Without this frame, leaveCoroutine would be cleared before it is set.
        yield return null;
        while (isAway || tram.velocity != 0) yield return null;
        leaveCoroutine = null;
        isAway = tram.isWaitingForPassenger = true;
        var usualExit = raverav.tramUnmountTransform;
        raverav.tramUnmountTransform = exitPosition;
        raverav.UnmountTram(null);
        while (raverav.movingFromTram) yield return null;
        raverav.tramUnmountTransform = usualExit;
        done();
    }

    IEnumerator<Wait> ReturnToTram()
    {
        isReturning = true;
        while (raverav.movingFromTram) yield return null;
        bool isOnTram = false;
        raverav.MountTram(() => isOnTram = true);
        while (!isOnTram && !raverav.movingToTram)
        {
            // She only hurries after the conversation, when the player waits for her.
            raverav.characterManager.SetMobility(DialogManager.main.dialogRunning ? 0 : ReturnMobility);
            yield return null;
        }
        raverav.characterManager.SetMobility(0);
        tram.isWaitingForPassenger = false;
        while (!isOnTram)
        {
            var previousPosition = tram.position;
            yield return null;
            // The tram may start while she is climbing on.
            raverav.entryPosition += tram.position - previousPosition;
        }
        isAway = isReturning = false;
    }
}
