namespace Clv;

/// <summary>One wind for all trees. It never blows evenly, and never stops.</summary>
public class ForestStaging : VexelBehavior
{
    const float Calmest = 0.25f;

    public Texture treeNoise;
    public float treeTime;
    readonly Noise1 noise = new(32);

    protected override void Create() => Material.Global.Set("_ForestTreeTex", treeNoise);

    protected override void Update()
    {
        treeTime += Clock.Delta * Blow(noise, 0.01f);
        Material.Global.Set("_ForestTreeTime", treeTime);
    }

    /// <summary>From a quarter to full strength.</summary>
    public static float Blow(Noise1 noise, float timeScale) => Calmest + (1 - Calmest) * Math.Clamp(noise.Cosine(Clock.Time * timeScale), 0, 1);
}
