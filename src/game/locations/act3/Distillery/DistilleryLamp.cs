namespace Clv;

/// <summary>Switches off the lights and glows of its node and of all nodes below it once <see cref="DistilleryStaging.darkness"/> has reached <see cref="offAtDarkness"/>.</summary>
public class DistilleryLamp : VexelBehavior
{
    const float FadeDuration = 1.5f;

    public float offAtDarkness = 1;
    /// <summary>Whether the lights are also off during the ending.</summary>
    public bool offDuringEnding;
    public float lightLevel = -1;
    Light[] lights;
    float[] intensities;
    Renderer[] glows;

    protected override void Create()
    {
        lights = [.. node.GetAllInChildren<Light>()];
        intensities = Array.ConvertAll(lights, l => l.intensity);
        glows = [.. node.GetAllInChildren<Renderer>()];
    }

    protected override void Update()
    {
        bool isOffForEnding = offDuringEnding && DistilleryEnding.main.endingHasStarted;
        float targetLevel = DistilleryStaging.main.darkness < offAtDarkness && !isOffForEnding ? 1 : 0;
        if (lightLevel == targetLevel) return;
        // The first update sets the level without fading.
        lightLevel = lightLevel < 0 ? targetLevel : Motion.MoveTowards(lightLevel, targetLevel, Clock.Delta / FadeDuration);
        // The light goes out briefly and comes on once more before it has faded.
        float brightness = lightLevel is > 0.2f and < 0.35f ? 0 : lightLevel;
        for (int i = 0; i < lights.Length; i++)
        {
            lights[i].intensity = intensities[i] * brightness;
            lights[i].enabled = brightness > 0;
        }
        foreach (var glow in glows)
        {
            glow.enabled = brightness > 0;
            glow.material.Set("_Albedo", brightness);
        }
    }
}
