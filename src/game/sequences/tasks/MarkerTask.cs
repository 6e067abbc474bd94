namespace Clv;

/// <summary><c>Marker Lock, Unlock or Lift</c>: locks the marker, unlocks it, or lifts it, as a press on the ground does.</summary>
public class MarkerTask : BlockingTask
{
    public override void Dispatch()
    {
        if (Marker.main.Exists())
            switch (args.FirstOrDefault())
            {
                case "Lock": Marker.main.Lock(); break;
                case "Unlock": Marker.main.Unlock(false); break;
                case "Lift": Marker.main.Lift(true, 0); break;
            }
        Complete();
    }
}
