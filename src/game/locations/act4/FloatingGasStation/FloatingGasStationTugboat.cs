namespace Clv;

/// <summary>The moored tugboat.</summary>
public class FloatingGasStationTugboat : MooredTugboat;
