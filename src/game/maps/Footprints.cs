// Waits for its owner.
namespace Clv;

/// <summary>Ground that takes prints.</summary>
public class Footprints : VexelBehavior
{
    public void AddFootprint(Vector3 position, Vector3 forward, Vector2 size) { }
}
