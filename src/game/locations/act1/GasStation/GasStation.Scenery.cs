/*
 * LateUpdate recomputes the scenery every frame from the clock, from noise, and from two
 * fractions, sunTime and cloudsTime, that grow to 1 and stay there. The rest of the class steers
 * it through fields: methods set the glow targets and multipliers, and a clip animates power. The
 * clip that is playing decides whether the horse's head and the neon sign flicker too.
 */
namespace Clv;

// Scenery: sunset, clouds, trees, glowing objects, and the flicker of the basement and the neon sign.
public partial class GasStation
{
    /// <summary>In seconds.</summary>
    const float SunsetDuration = 200;
    /// <summary>Seconds that the clouds take to cross the sky.</summary>
    const float CloudDriftDuration = 1000;

    public Renderer underground, undergroundLights, undergroundLines, horsehead, neonsignLines, entranceGlow, duskSunGlow;
    public Renderer duskTrees, nightTrees, computerGlow, tv, tvAntenna, warpGlow;
    public Node duskSun, duskSky, duskClouds, tvGlow;

    /// <summary>0 is off, 0.5 is on.</summary>
    public float entranceGlowTarget;
    /// <summary>2 while the pointer is over the door or the stairs, otherwise 1.</summary>
    public float entranceGlowMultiplier = 1;
    /// <summary>1 while the computer is in use, otherwise 0.</summary>
    public float computerGlowMultiplier;
    public readonly Noise1 noise1 = new(1024), noise2 = new(1024), noise3 = Waves.CreateTriangle();

    float sunTime, cloudsTime, entranceGlowDamped, entranceGlowVelocity;

    protected override void LateUpdate()
    {
        UpdateSun();
        MoveTreesAndClouds();
        UpdateBasementFlicker();
        entranceGlowDamped = Maths.DampedSpring(entranceGlowDamped, entranceGlowTarget, ref entranceGlowVelocity, 1);
        // The multiplier is applied after the damping, so the target fades in slowly, but pointing
        // at the door doubles the glow at once, from 0.5 to 1.
        entranceGlow.material.Set("_Albedo", entranceGlowMultiplier * entranceGlowDamped);
        computerGlow.material.Set("_Albedo", noise3.Linear(16 * Clock.Time) * 0.25f * computerGlowMultiplier);
        warpGlow.enabled = false;
    }

    void UpdateSun()
    {
        double t = Clock.Time;
        sunTime = MathF.Min(1, sunTime + Clock.Delta / SunsetDuration);
        // For noise from 0 to 1, 2 * n - 1 spans -1 to 1, so the glow wavers by at most 0.025 +
        // 0.1 around a level that sinks from 1 to 0 with the sun.
        duskSunGlow.material.Set("_Albedo", (2 * noise1.Cosine(0.005f * t) - 1) * 0.025f + (2 * noise3.Cosine(0.1f * t) - 1) * 0.1f + (1 - sunTime));
        LowerWithSun(duskSun);
        LowerWithSun(duskSunGlow.node);
        LowerWithSun(duskSky);
    }

    void LowerWithSun(Node skyObject)
    {
        // Height and size follow from sunTime alone: after 100 of the 200 seconds it is 0.5, which
        // gives a height of 8 and a scale of 1.25.
        skyObject.LocalPosition = skyObject.LocalPosition with { Y = 16 * (1 - sunTime) };
        skyObject.LocalScale = new Vector3(1 + 0.5f * sunTime);
    }

    void MoveTreesAndClouds()
    {
        float sway = 0.1f * noise1.Cosine(0.001f * Clock.Time);
        duskTrees.material.Set("_Offset", sway);
        nightTrees.material.Set("_Offset", sway);
        cloudsTime = MathF.Min(1, cloudsTime + Clock.Delta / CloudDriftDuration);
        // Goes from 100 to -100; after 250 seconds, cloudsTime is 0.25 and X is 50.
        duskClouds.LocalPosition = duskClouds.LocalPosition with { X = 100 - 200 * cloudsTime };
    }

    void UpdateBasementFlicker()
    {
        double t = Clock.Time;
        // The slow noise gates the fast one: at 0.5 or below, the clamp gives 0 and the light is
        // steady. At 0.75 the gate is 0.5, so with noise2 at 1 the flicker is 0.1.
        float flicker = Math.Clamp(2 * noise1.Cosine(0.001f * t) - 1, 0, 1) * noise2.Linear(0.1f * t) * 0.2f;
        // Read before the next line overwrites the same property, because the lines and the lights
        // also need the value without power and flicker applied.
        float emit = underground.material.GetFloat("_Emit");
        underground.material.Set("_Emit", emit * power - flicker);
        undergroundLines.material.Set("_Emit", emit * power - flicker);
        undergroundLights.material.Set("_Albedo", 2 * emit * power - 4 * flicker);
        // Outside the night clip, the horse's head and the neon sign keep the albedo they have.
        if (!myAnimation.IsPlayingClip(NightClip)) return;
        horsehead.material.Set("_Albedo", 1 - 0.25f * flicker);
        neonsignLines.material.Set("_Albedo", 1 - flicker);
    }
}
