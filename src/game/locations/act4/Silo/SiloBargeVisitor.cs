namespace Clv;

/// <summary>Stands on the barge, and weighs upon it.</summary>
public class SiloBargeVisitor : PlatformPassenger;
