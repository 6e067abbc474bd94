namespace Clv;

/// <summary>Moves the trees outside the window in the wind.</summary>
public class ForestKitchenTrees : VexelBehavior
{
    public float timeScale = 0.01f;
    public float time;
    readonly Noise1 noise = new(32);

    protected override void Update()
    {
        time += Clock.Delta * ForestStaging.GetWindStrength(noise, timeScale);
        Material.Global.Set("_ForestTreesTime", time);
    }
}
