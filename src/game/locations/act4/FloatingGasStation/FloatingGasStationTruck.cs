namespace Clv;

/// <summary>A truck that waits at the station.</summary>
public class FloatingGasStationTruck : WaitingTruck;
