namespace Clv;

/// <summary>A passenger of the barge.</summary>
public class SiloBargeVisitor : PlatformPassenger;
