namespace Clv;

/// <summary>The truck at the barricade, with its engine running.</summary>
public class BarricadeTruck : IdlingVehicle;
