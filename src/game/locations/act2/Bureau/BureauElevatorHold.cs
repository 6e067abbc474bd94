namespace Clv;

/// <summary>Beside the sign that offers the ride: while somebody chooses there with a gamepad, the cab waits.</summary>
public class BureauElevatorHold : VexelBehavior
{
    public void OnModalFocused() => BureauElevator.main.hold = true;
    public void OnModalDefocused() => GoOn();
    public void OnModalSelected() => GoOn();

    static void GoOn()
    {
        BureauElevator.main.ResetInteractiveTimeout();
        BureauElevator.main.hold = false;
    }
}
