namespace Clv;

/// <summary>A place to stop at with a debugger.</summary>
public class BreakpointTask : BlockingTask;
