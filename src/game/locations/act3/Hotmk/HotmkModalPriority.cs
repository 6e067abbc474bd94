namespace Clv;

/// <summary>Marks an actor that has priority over all others.</summary>
public class HotmkModalPriority : VexelBehavior;
