namespace Clv;

/// <summary>Every light and glow below it burns until the distillery has become so dark: 0.3 is after three things that were shown.</summary>
public class DistilleryLamp : VexelBehavior
{
    const float Seconds = 1.5f;

    public float offAtDarkness = 1;
    /// <summary>Nor does it burn beside the last glass.</summary>
    public bool offDuringEnding;
    public float level = -1;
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
        bool seen = offDuringEnding && DistilleryEnding.main.endingHasStarted;
        float wanted = DistilleryStaging.main.darkness < offAtDarkness && !seen ? 1 : 0;
        if (level == wanted) return;
        // Whoever arrives finds it as it is.
        level = level < 0 ? wanted : Motion.MoveTowards(level, wanted, Clock.Delta / Seconds);
        // Towards its end it catches once more.
        float shine = level is > 0.2f and < 0.35f ? 0 : level;
        for (int i = 0; i < lights.Length; i++)
        {
            lights[i].intensity = intensities[i] * shine;
            lights[i].enabled = shine > 0;
        }
        foreach (var glow in glows)
        {
            glow.enabled = shine > 0;
            glow.material.Set("_Albedo", shine);
        }
    }
}
