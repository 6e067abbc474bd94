namespace Clv;

/// <summary>A stop of the elevator, with two sliding doors and lights that show in which directions passengers want to go.</summary>
public class BureauElevatorFloor
{
    public static readonly int Ground = 0, One = 1, Two = 2, Three = 3, Four = 4, Five = 5, Top = 5;

    public Node leftDoor, rightDoor;
    public Node upButton, downButton;
    /// <summary>Area for presses of this door. Active only on the party's floor, or on the one to which it rides.</summary>
    public Node navTarget;
    public int number;
    public bool isDoorOpen;

    public Vector3 Position => leftDoor.Parent.Position;
    public float Elevation => Position.Y;

    public void UpdateDoor(float t)
    {
        float doorOffset = Lerp.EaseInOut(0, 1, t);
        leftDoor.LocalPosition = new Vector3(doorOffset, 0, 0);
        rightDoor.LocalPosition = new Vector3(-doorOffset, 0, 0);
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

    public void HideButtons() => upButton.IsActive = downButton.IsActive = false;
}
