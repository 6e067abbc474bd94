namespace Clv;

/// <summary>Marker Lock, Unlock or Lift.</summary>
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
