/*
 * Registers its key handlers once at start; each looks up or flips its objects only when its key
 * is pressed.
 */
namespace Clv;

/// <summary>Debug keys: toggle the fog, toggle the mist, and log all transparent renderers.</summary>
public class TugboatDebug : VexelBehavior
{
    /// <summary>
    /// Exclusive bound: a queue of 2999 still passes as opaque, 3000 is logged.
    /// </summary>
    const int LastOpaqueQueue = 2999;

    public Node mist;

    protected override void Start()
    {
        DebugManager.AddKey(Key.I, ToggleFog);
        DebugManager.AddKey(Key.O, () => mist.IsActive = !mist.IsActive);
        DebugManager.AddKey(Key.D, LogTransparentRenderers);
    }

    static void ToggleFog()
    {
        // Toggles only the first match; without one, nothing happens.
        if (Stage.FindAll<Atmosphere>(true).FirstOrDefault() is { } atmosphere) atmosphere.enabled = !atmosphere.enabled;
    }

    static void LogTransparentRenderers()
    {
        // Logs a path once per matching material, so one renderer can appear repeatedly.
        foreach (var renderer in Stage.FindAll<Renderer>().Where(r => r.enabled))
            foreach (var material in renderer.SharedMaterials)
                if (material.name.Contains("Transparent") || material.name.Contains("Additive") || material.queue > LastOpaqueQueue) DebugManager.Log(renderer.node.Path);
    }
}
