namespace Clv;

/// <summary>Rotates its node around its vertical axis.</summary>
public class BureauFan : VexelBehavior
{
    /// <summary>In degrees per second.</summary>
    public float speedFactor = 90;

    protected override void Update() => node.LocalEuler = new Vector3(0, Clock.Cycle(speedFactor), 0);
}
