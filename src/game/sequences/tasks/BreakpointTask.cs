namespace Clv;

/// <summary>Does nothing. A place for a breakpoint in the debugger.</summary>
public class BreakpointTask : BlockingTask;
