namespace Clv;

/// <summary>Marks what may be asked over everything else.</summary>
public class HotmkModalPriority : VexelBehavior;
