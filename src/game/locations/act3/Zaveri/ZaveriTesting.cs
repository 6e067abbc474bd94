namespace Clv;

/// <summary>Placeholder for experiments of developers.</summary>
public class ZaveriTesting : VexelBehavior
{
    protected override void Update() { }
}
