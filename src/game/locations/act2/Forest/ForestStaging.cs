namespace Clv;

/// <summary>The wind in the trees of the forest.</summary>
public class ForestStaging : VexelBehavior
{
    const float MinWindStrength = 0.25f;

    public Texture treeNoise;
    public float treeTime;
    readonly Noise1 noise = new(32);

    protected override void Create() => Material.Global.Set("_ForestTreeTex", treeNoise);

    protected override void Update()
    {
        treeTime += Clock.Delta * GetWindStrength(noise, 0.01f);
        Material.Global.Set("_ForestTreeTime", treeTime);
    }

    /// <summary>Returns the strength of the wind, from 0.25 to 1.</summary>
    public static float GetWindStrength(Noise1 noise, float timeScale) => MinWindStrength + (1 - MinWindStrength) * Math.Clamp(noise.Cosine(Clock.Time * timeScale), 0, 1);
}
