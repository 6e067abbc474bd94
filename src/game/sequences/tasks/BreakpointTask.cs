namespace Clv;

/// <summary>Does nothing. A line at which a breakpoint can be set in the debugger.</summary>
public class BreakpointTask : BlockingTask;
