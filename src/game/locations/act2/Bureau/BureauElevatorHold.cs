namespace Clv;

/// <summary>Beside the sign that offers the ride: while somebody who has called the cab chooses there with a gamepad, it waits.</summary>
public class BureauElevatorHold : VexelBehavior
{
    public void OnModalFocused() => BureauElevator.main.hold = BureauElevatorInteraction.main.passengersQueued;
    public void OnModalDefocused() => GoOn();
    public void OnModalSelected() => GoOn();

    static void GoOn()
    {
        BureauElevator.main.ResetInteractiveTimeout();
        BureauElevator.main.hold = false;
    }
}
