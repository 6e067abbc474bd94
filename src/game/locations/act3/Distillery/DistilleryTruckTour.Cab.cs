namespace Clv;

// Vidizazov gets behind the wheel.
public partial class DistilleryTruckTour
{
    const float Courtesy = 1;
    /// <summary>How long he takes to get up to the seat.</summary>
    const float ClimbSeconds = 0.6f;
    const string AtTheWheel = "VidizazovAtTheWheel";

    /// <summary>Before the door, at the wheel, and where he stands when he has got out.</summary>
    public Node doorStand, insideStand, insideFinishStand;
    /// <summary>What he looks at, and where others see him.</summary>
    public Node insidePoi, vidizazovInsidePoi;
    /// <summary>Metres above the road.</summary>
    public float seatHeight;

    public bool insideTruck, vidizazovInside;
    public Node vidizazovRoot;
    Coroutine way;
    bool leaving;
    float climbed;

    void PrepareCab()
    {
        vidizazovInsidePoi.Active = false;
        vidizazovRoot = vidizazov.node.Find("Rig");
        vidizazov.myAnimation.GetOrAddClip(AtTheWheel).layer = 60;
    }

    public void EnterTruck()
    {
        if (insideTruck) return;
        insideTruck = true;
        leaving = false;
        way = StartCoroutine(Board());
    }

    IEnumerator<Wait> Board()
    {
        vidizazov.ClearMove();
        yield return StartCoroutine(vidizazov.MoveToAndWait(doorStand));
        OpenDoor();
        vidizazov.SetMobility(0);
        yield return new PausableWaitForSeconds(Courtesy);
        yield return StartCoroutine(vidizazov.MoveToAndWait(insideStand));
        vidizazovInside = vidizazovInsidePoi.Active = true;
        vidizazov.myAnimation.Blend(AtTheWheel, 1, ClimbSeconds);
        vidizazov.LookAt(insidePoi);
    }

    public void ExitTruck()
    {
        if (!insideTruck || leaving) return;
        leaving = true;
        way.Stop();
        way = StartCoroutine(GetOut());
    }

    IEnumerator<Wait> GetOut()
    {
        vidizazov.ClearLook();
        vidizazov.myAnimation.Blend(AtTheWheel, 0, ClimbSeconds);
        if (vidizazovInside) yield return new PausableWaitForSeconds(ClimbSeconds);
        yield return StartCoroutine(vidizazov.MoveToAndWait(doorStand));
        vidizazovInside = vidizazovInsidePoi.Active = false;
        CloseDoor();
        yield return new PausableWaitForSeconds(Courtesy);
        yield return StartCoroutine(vidizazov.MoveToAndWait(insideFinishStand));
        vidizazov.ClearMobility();
        insideTruck = false;
    }

    /// <summary>He sits as high as the seat, and shakes with it.</summary>
    void Seat()
    {
        bool up = vidizazovInside && !leaving;
        climbed = Motion.MoveTowards(climbed, up ? 1 : 0, Clock.Delta / ClimbSeconds);
        if (insideTruck) vidizazovRoot.LocalPosition = (Lerp.EaseInOut(0, seatHeight, climbed) + (vidizazovInside ? body.LocalPosition.Y : 0)) * Axis.Up;
    }
}
