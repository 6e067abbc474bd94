namespace Clv;

/// <summary>Ravida's truck in the flooded car park.</summary>
public class MuseumParkingTruck : WaitingTruck;
