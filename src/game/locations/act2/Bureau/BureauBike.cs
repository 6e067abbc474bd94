namespace Clv;

/// <summary>A vehicle whose engine is running.</summary>
public class BureauBike : IdlingVehicle;
