namespace Clv;

/// <summary>The parked truck, whose hazard lights are reflected in the water.</summary>
public class MuseumParkingTruck : WaitingTruck;
