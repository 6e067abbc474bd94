namespace Clv;

/// <summary>A place in the scene for what developers try out.</summary>
public class ZaveriTesting : VexelBehavior
{
    protected override void Update() { }
}
