namespace Clv;

// Vidizazov gets into the cab, and out again.
public partial class DistilleryTruckTour
{
    const float DoorDelay = 1;
    /// <summary>Seconds in which Vidizazov climbs to the seat, or down.</summary>
    const float ClimbDuration = 0.6f;
    const string AtTheWheelClip = "VidizazovAtTheWheel";

    /// <summary>Positions of Vidizazov: in front of the door, at the wheel, and after getting out.</summary>
    public Node doorStand, insideStand, insideFinishStand;
    /// <summary>Look target of Vidizazov in the cab, and the point of interest that makes the others look at him there.</summary>
    public Node insidePoi, vidizazovInsidePoi;
    /// <summary>Height above the ground in metres.</summary>
    public float seatHeight;

    public bool insideTruck, vidizazovInside;
    public Node vidizazovRoot;
    Coroutine cabCoroutine;
    bool isLeaving;
    float climbProgress;

    void PrepareCab()
    {
        vidizazovInsidePoi.IsActive = false;
        vidizazovRoot = vidizazov.node.Find("Rig");
        vidizazov.myAnimation.GetOrAddClip(AtTheWheelClip).Layer = 60;
    }

    public void EnterTruck()
    {
        if (insideTruck) return;
        insideTruck = true;
        isLeaving = false;
        cabCoroutine = StartCoroutine(BoardTruck());
    }

    IEnumerator<Wait> BoardTruck()
    {
        vidizazov.ClearMove();
        yield return StartCoroutine(vidizazov.MoveToAndWait(doorStand));
        OpenDoor();
        vidizazov.SetMobility(0);
        yield return new PausableWaitForSeconds(DoorDelay);
        yield return StartCoroutine(vidizazov.MoveToAndWait(insideStand));
        vidizazovInside = vidizazovInsidePoi.IsActive = true;
        vidizazov.myAnimation.Blend(AtTheWheelClip, 1, ClimbDuration);
        vidizazov.LookAt(insidePoi);
    }

    public void ExitTruck()
    {
        if (!insideTruck || isLeaving) return;
        isLeaving = true;
        cabCoroutine.Stop();
        cabCoroutine = StartCoroutine(LeaveTruck());
    }

    IEnumerator<Wait> LeaveTruck()
    {
        vidizazov.ClearLook();
        vidizazov.myAnimation.Blend(AtTheWheelClip, 0, ClimbDuration);
        if (vidizazovInside) yield return new PausableWaitForSeconds(ClimbDuration);
        yield return StartCoroutine(vidizazov.MoveToAndWait(doorStand));
        vidizazovInside = vidizazovInsidePoi.IsActive = false;
        CloseDoor();
        yield return new PausableWaitForSeconds(DoorDelay);
        yield return StartCoroutine(vidizazov.MoveToAndWait(insideFinishStand));
        vidizazov.ClearMobility();
        insideTruck = false;
    }

    /// <summary>Raises Vidizazov to the height of the seat, and lets him shake with the truck.</summary>
    void UpdateSeatHeight()
    {
        bool isSeated = vidizazovInside && !isLeaving;
        climbProgress = Motion.MoveTowards(climbProgress, isSeated ? 1 : 0, Clock.Delta / ClimbDuration);
        if (insideTruck) vidizazovRoot.LocalPosition = (Lerp.EaseInOut(0, seatHeight, climbProgress) + (vidizazovInside ? body.LocalPosition.Y : 0)) * Axis.Up;
    }
}
