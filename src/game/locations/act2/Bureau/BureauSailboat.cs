namespace Clv;

/// <summary>A sailboat that rocks on the water. It is there from the second visit on.</summary>
public class BureauSailboat : VexelBehavior
{
    /// <summary>In radians per second.</summary>
    public float timeScale;
    /// <summary>Amplitudes in degrees, around the x and the z axis.</summary>
    public Vector3 magnitude;

    protected override void Start() => node.IsActive = GameStateManager.CheckCondition("bureau-visited-and-left", false);

    protected override void Update()
    {
        var (sin, cos) = MathF.SinCos(Clock.Time * timeScale);
        node.LocalEuler = new Vector3(magnitude.X * sin, 0, magnitude.Z * cos);
    }
}
