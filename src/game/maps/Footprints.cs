namespace Clv;

/// <summary>Ground that takes prints; it does not show them yet.</summary>
public class Footprints : VexelBehavior
{
    public void AddFootprint(Vector3 position, Vector3 forward, Vector2 size) { }
}
