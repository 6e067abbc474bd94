namespace Clv;

/// <summary>Turns under the ceiling.</summary>
public class BureauFan : VexelBehavior
{
    /// <summary>Degrees a second.</summary>
    public float speedFactor = 90;

    protected override void Update() => node.LocalEuler = new Vector3(0, Clock.Cycle(speedFactor), 0);
}
