namespace Clv;

/// <summary>A stop of the lift: two sliding doors, and two lamps that tell who waits here for what.</summary>
public class BureauElevatorFloor
{
    public static readonly int Ground = 0, One = 1, Two = 2, Three = 3, Four = 4, Five = 5, Top = 5;

    public Node leftDoor, rightDoor;
    public Node upButton, downButton;
    /// <summary>What the party taps to walk up to this door; there only on its own storey.</summary>
    public Node navTarget;
    public int number;
    public bool isDoorOpen;

    public Vector3 Position => leftDoor.Parent.Position;
    public float Elevation => Position.Y;

    public void UpdateDoor(float t)
    {
        float opening = Lerp.EaseInOut(0, 1, t);
        leftDoor.LocalPosition = new Vector3(opening, 0, 0);
        rightDoor.LocalPosition = new Vector3(-opening, 0, 0);
    }

    public IEnumerator<Wait> OpenDoor(Action fn)
    {
        for (float t = 0; t < 1;)
        {
            yield return null;
            UpdateDoor(t += Clock.Delta);
        }
        isDoorOpen = true;
        fn();
    }

    public IEnumerator<Wait> CloseDoor(Action fn)
    {
        isDoorOpen = false;
        for (float t = 0; t < 1;)
        {
            yield return null;
            UpdateDoor(1 - (t += Clock.Delta));
        }
        fn();
    }

    public void HideButtons() => upButton.Active = downButton.Active = false;
}
