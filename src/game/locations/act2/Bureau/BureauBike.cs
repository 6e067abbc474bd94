namespace Clv;

/// <summary>A motorcycle whose engine is running.</summary>
public class BureauBike : IdlingVehicle;
