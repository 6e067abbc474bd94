namespace Clv;

/// <summary>A wall clock that shows the time of the tape.</summary>
public class LabWallClock : VexelBehavior
{
    public Node minute, second;

    protected override void Update()
    {
        float t = LabVideoTitler.main.time;
        minute.LocalEuler = new Vector3(0, 0, t / 600 * -60);
        second.LocalEuler = new Vector3(0, 0, 6 * MathF.Floor(-t));
    }
}
