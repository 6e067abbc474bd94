namespace Clv;

/// <summary>The tugboat at its mooring.</summary>
public class FloatingGasStationTugboat : MooredTugboat;
