namespace Clv;

/// <summary>He shows them his truck.</summary>
public class DistilleryTruckTour : VexelBehavior
{
    public static DistilleryTruckTour main;

    public bool tourActive;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
    }
}
