namespace Clv;

/// <summary>Somebody has tied it up meanwhile.</summary>
public class BureauSailboat : VexelBehavior
{
    /// <summary>Radians a second.</summary>
    public float timeScale;
    /// <summary>Degrees, forward and sideways.</summary>
    public Vector3 magnitude;

    protected override void Start() => node.Active = GameStateManager.CheckCondition("bureau-visited-and-left", false);

    protected override void Update()
    {
        var (sin, cos) = MathF.SinCos(Clock.Time * timeScale);
        node.LocalEuler = new Vector3(magnitude.X * sin, 0, magnitude.Z * cos);
    }
}
