namespace Clv;

/// <summary>It stands at a barricade, and thinks about it.</summary>
public class BarricadeTruck : IdlingVehicle;
