namespace Clv;

/// <summary>Has no effect.</summary>
public class HotmkModalPriority : VexelBehavior;
