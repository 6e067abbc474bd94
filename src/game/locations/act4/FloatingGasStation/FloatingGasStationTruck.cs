namespace Clv;

/// <summary>Came in with the last of the petrol, and has been waiting for somebody since.</summary>
public class FloatingGasStationTruck : WaitingTruck;
