namespace Clv;

/// <summary>Somebody who is shown round.</summary>
public class DistilleryShuttlePassenger : DistilleryShuttleRider;
