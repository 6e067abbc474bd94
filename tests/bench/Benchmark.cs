namespace Bench;

/// <summary>A row of the table: derive from it, and it is measured.</summary>
public abstract class Benchmark
{
    public abstract string What { get; }
    public abstract string Unit { get; }
    /// <summary>What it may be at most.</summary>
    public abstract double Limit { get; }
    /// <summary>Rows with lower numbers come first.</summary>
    public virtual int Place => 100;

    /// <summary>Runs for half a second before it counts, until the runtime has made it fast.</summary>
    public virtual bool WarmsUp => true;

    /// <summary>Once, before the runs.</summary>
    public virtual void Prepare() { }
    public abstract double Run();
}
