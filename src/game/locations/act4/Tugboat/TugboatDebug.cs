namespace Clv;

/// <summary>Debug keys: toggle the fog, toggle the mist, and log all transparent renderers.</summary>
public class TugboatDebug : VexelBehavior
{
    const int ClearQueue = 2999;

    public Node mist;

    protected override void Start()
    {
        DebugManager.AddKey(Key.I, ToggleFog);
        DebugManager.AddKey(Key.O, () => mist.Active = !mist.Active);
        DebugManager.AddKey(Key.D, ListClear);
    }

    static void ToggleFog()
    {
        if (Stage.All<Atmosphere>(true).FirstOrDefault() is { } air) air.enabled = !air.enabled;
    }

    static void ListClear()
    {
        foreach (var renderer in Stage.All<Renderer>().Where(r => r.enabled))
            foreach (var material in renderer.SharedMaterials)
                if (material.name.Contains("Transparent") || material.name.Contains("Additive") || material.queue > ClearQueue) DebugManager.Log(renderer.node.Path);
    }
}
