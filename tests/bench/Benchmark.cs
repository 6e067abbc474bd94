namespace Bench;

/// <summary>A row of the table. Subclasses are found automatically.</summary>
public abstract class Benchmark
{
    public abstract string Description { get; }
    public abstract string Unit { get; }
    /// <summary>Highest acceptable result.</summary>
    public abstract double Limit { get; }
    /// <summary>Rows with lower numbers come first.</summary>
    public virtual int Order => 100;

    /// <summary>Whether the benchmark runs for half a second before the measurement, so that the runtime optimises the code.</summary>
    public virtual bool WarmsUp => true;

    /// <summary>Called once, before the runs.</summary>
    public virtual void Prepare() { }
    public abstract double Run();
}
