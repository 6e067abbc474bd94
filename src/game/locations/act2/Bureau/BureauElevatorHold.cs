namespace Clv;

/// <summary>Keeps the elevator waiting while the pointer or the gamepad is on its tab. Belongs on the node of that tab's actor.</summary>
public class BureauElevatorHold : VexelBehavior
{
    public void OnModalFocused() => BureauElevator.main.hold = true;
    public void OnModalDefocused() => ReleaseElevator();
    public void OnModalSelected() => ReleaseElevator();

    static void ReleaseElevator()
    {
        BureauElevator.main.ResetInteractiveTimeout();
        BureauElevator.main.hold = false;
    }
}
