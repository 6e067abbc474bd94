namespace Clv;

/// <summary>The cathode ray tube: how bright its beam is, and how long the glass keeps the image.</summary>
public class ZaveriDisplay : VexelBehavior
{
    /// <summary>Clearings per second.</summary>
    const float WipeSpeed = 4;

    [Singleton] public static ZaveriDisplay main;

    /// <summary>Has two materials: the spot of the resting beam, and the layer that makes the image fade.</summary>
    public Node screen;
    /// <summary>Light in the air in front of the glass.</summary>
    public Node glare;
    public float brightness = 1;
    /// <summary>Below 1, the image fades faster.</summary>
    public float ghosting = 1;
    public float rayIntensity = 1;
    /// <summary>Fraction of the image that remains after a sixtieth of a second, before the shader applies a factor to each channel.</summary>
    public float maxGosting;
    public float beamScale, beamSpeed;
    public double beamTime;
    /// <summary>Progress of the current clearing, from 0 to 1.</summary>
    public float cleanupTime;
    public float glareAlbedo;
    public bool doClearGhosting;
    Material spotMaterial, afterglowMaterial, glareMaterial;

    protected override void Start()
    {
        var layers = screen.Get<Renderer>().Materials;
        (spotMaterial, afterglowMaterial) = (layers[0], layers[1]);
        glareMaterial = glare.Get<Renderer>().material;
        glareAlbedo = glareMaterial.GetFloat("_Albedo");
    }

    public void ClearGhosting() => ClearGhosting(false);

    /// <summary>Clears the glass: the light in front of it flares up, while everything that the beam has drawn disappears. An immediate clearing starts at the brightest point.</summary>
    public void ClearGhosting(bool immediate)
    {
        doClearGhosting = true;
        cleanupTime = immediate ? 0.5f : 0;
    }

    protected override void Update() => beamTime += Clock.Delta * beamSpeed;

    protected override void LateUpdate()
    {
        if (doClearGhosting)
        {
            cleanupTime = Motion.MoveTowards(cleanupTime, 1, WipeSpeed * Clock.Delta);
            doClearGhosting = cleanupTime < 1;
        }
        float pulse = 0.5f - 0.5f * MathF.Cos(MathF.Tau * cleanupTime);
        float clearFraction = Math.Clamp(1 - ghosting + pulse, 0, 1);
        afterglowMaterial.Set("_Alpha", 1 - maxGosting + clearFraction * maxGosting);
        glareMaterial.Set("_Albedo", glareAlbedo * (1 + 9 * clearFraction));
        spotMaterial.Set("_Albedo", ZaveriSimulation.main.activeScene == null ? 1 : 0);

        var globals = Material.Global;
        globals.Set("_ZaveriIntensity", rayIntensity * brightness * (1 + 7 * clearFraction));
        globals.Set("_ZaveriFlicker", 0.25f + 0.75f * MathF.Min((1 - clearFraction) * (1 - clearFraction), 1));
        globals.Set("_ZaveriBeamScale", beamScale);
        globals.Set("_ZaveriBeamTime", Maths.Fraction(beamTime));
    }
}
