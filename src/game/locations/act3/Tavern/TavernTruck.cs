namespace Clv;

/// <summary>Waits in case he changes his mind.</summary>
public class TavernTruck : WaitingTruck;
