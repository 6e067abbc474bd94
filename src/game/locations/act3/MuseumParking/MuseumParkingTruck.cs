namespace Clv;

/// <summary>Waits with its hazard lights on, and the water blinks back.</summary>
public class MuseumParkingTruck : WaitingTruck;
