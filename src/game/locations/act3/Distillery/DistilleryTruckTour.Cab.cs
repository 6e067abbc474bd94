namespace Clv;

// Vidizazov gets into the cab, and out again.
public partial class DistilleryTruckTour
{
    const float Courtesy = 1;
    /// <summary>Seconds in which Vidizazov climbs to the seat, or down.</summary>
    const float ClimbSeconds = 0.6f;
    const string AtTheWheel = "VidizazovAtTheWheel";

    /// <summary>Where Vidizazov stands: in front of the door, at the wheel, and after getting out.</summary>
    public Node doorStand, insideStand, insideFinishStand;
    /// <summary>What Vidizazov looks at in the cab, and the point of interest that makes the others look at him there.</summary>
    public Node insidePoi, vidizazovInsidePoi;
    /// <summary>Height above the road in metres.</summary>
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

    /// <summary>Raises Vidizazov to the height of the seat, and lets him shake with the truck.</summary>
    void Seat()
    {
        bool up = vidizazovInside && !leaving;
        climbed = Motion.MoveTowards(climbed, up ? 1 : 0, Clock.Delta / ClimbSeconds);
        if (insideTruck) vidizazovRoot.LocalPosition = (Lerp.EaseInOut(0, seatHeight, climbed) + (vidizazovInside ? body.LocalPosition.Y : 0)) * Axis.Up;
    }
}
