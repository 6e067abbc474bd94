namespace Clv;

/// <summary>A visitor who rides on the shuttle.</summary>
public class DistilleryShuttlePassenger : DistilleryShuttleRider;
