namespace Clv;

/// <summary>A water taxi at the landing stage.</summary>
public class LabTaxi : MooredBoat;
