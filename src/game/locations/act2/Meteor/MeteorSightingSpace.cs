/*
 * Adds the running angle to the stored starting rotation, so the orientation set in the scene is
 * kept.
 */
namespace Clv;

/// <summary>Rotates the sky slowly.</summary>
public class MeteorSightingSpace : VexelBehavior
{
    public Vector3 initialEulers;

    protected override void Start() => initialEulers = node.LocalEuler;
    protected override void Update() => node.LocalEuler = initialEulers + new Vector3(Clock.Cycle(0.1f), 0, 0);
}
