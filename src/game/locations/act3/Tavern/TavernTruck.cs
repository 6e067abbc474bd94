namespace Clv;

/// <summary>Ravida's truck in front of the tavern.</summary>
public class TavernTruck : WaitingTruck;
