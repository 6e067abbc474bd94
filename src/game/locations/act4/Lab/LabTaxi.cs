namespace Clv;

/// <summary>A water taxi that has been asked to wait. The meter is being studied.</summary>
public class LabTaxi : MooredBoat;
