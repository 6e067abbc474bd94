namespace Clv;

/// <summary>A motorbike with its engine on.</summary>
public class BureauBike : IdlingVehicle;
