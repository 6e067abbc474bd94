namespace Clv;

// What happens to the three when the pew comes and goes.
public partial class DistilleryBlocking
{
    void Listen()
    {
        EventManager.AddEventListener("pew-collect-passengers", OnPewCollectPassengers);
        EventManager.AddEventListener("pew-move-to-bottom", SetVidizazovAsPlayer);
        EventManager.AddEventListener("pew-move-to-top", SetRaveravAsPlayer);
        EventManager.AddEventListener("pew-reached-top", OnPewReachedTop);
        EventManager.AddEventListener("pew-reached-bottom", OnPewReachedBottom);
        EventManager.AddEventListener("pew-passengers-standing", OnPewPassengersStanding);
    }

    void OnPewCollectPassengers()
    {
        Marker.main.Lock();
        ravida.follower.enabled = raverav.follower.enabled = false;
        vidizazov.MoveTo(altarStand);
    }

    void OnPewReachedTop()
    {
        raverav.ClearFollow();
        ravida.Follow(raverav);
        Marker.main.Unlock();
    }

    void OnPewReachedBottom()
    {
        ravida.ClearFollow();
        raverav.ClearFollow();
        Marker.main.Unlock();
        // Volumes take her in anew.
        raverav.myCollider.enabled = false;
        raverav.myCollider.enabled = true;
    }

    void OnPewPassengersStanding()
    {
        ravida.follower.enabled = true;
        if (!DistilleryPew.main.atTop) raverav.follower.enabled = true;
    }
}
