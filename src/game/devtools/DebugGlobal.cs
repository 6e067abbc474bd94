/*
 * Offers debug actions to DebugManager, with which it registers itself on creation. The switches
 * share one convention: the argument is the state before the click, true while the objects are on,
 * and the result is the new state. Where whole nodes are deactivated, the objects found first are
 * kept in a list, so that the next click can bring them back. Where only a component is disabled,
 * most methods search again each time.
 */
namespace Clv;

/// <summary>Debug actions, most of which switch a whole category of objects on and off.</summary>
public class DebugGlobal : VexelBehavior
{
    // A new search would miss inactive nodes.
    List<NavAgent> allAgents;
    List<Renderer> allTransparent;
    List<CharacterTintCameraTrigger> allTints;
    List<BlobShadow> allProjectors;

    protected override void Create() => DebugManager.Register(this);

    [DebugAction]
    bool ToggleNavMeshAgents(bool state)
    {
        // The marker is locked for as long as the agents are off, and unlocked when they return.
        if (Marker.main.Exists())
        {
            if (state) Marker.main.Lock();
            else Marker.main.Unlock(false);
        }
        // The search runs on first use only. Agents that are created later are not switched.
        allAgents ??= Stage.FindAll<NavAgent>();
        foreach (var agent in allAgents) agent.node.IsActive = !state;
        DebugManager.Set("navmesh-agents", allAgents.Count);
        return !state;
    }

    [DebugAction]
    bool ToggleShadowVolumes(bool state)
    {
        var volumes = Stage.FindAll<ShadowVolumeMaterials>(true);
        foreach (var volume in volumes) volume.enabled = !state;
        foreach (var shadowRenderer in Stage.FindAll<ShadowVolumeRenderer>(true)) shadowRenderer.enabled = !state;
        DebugManager.Set("shadow-volumes", volumes.Count);
        return !state;
    }

    [DebugAction]
    bool ToggleCharacterTinting(bool state)
    {
        allTints ??= Stage.FindAll<CharacterTintCameraTrigger>();
        foreach (var tint in allTints) tint.TogglePause(!state);
        DebugManager.Set("tint-cameras", allTints.Count);
        return !state;
    }

    [DebugAction]
    bool ToggleProjectors(bool state)
    {
        allProjectors ??= Stage.FindAll<BlobShadow>();
        foreach (var projector in allProjectors) projector.node.IsActive = !state;
        DebugManager.Set("projectors", allProjectors.Count);
        return !state;
    }

    [DebugAction]
    bool ToggleSkinnedMeshRenderers(bool state)
    {
        // Only the component is disabled and the node stays active, so a new search still reaches
        // these meshes, as well as any added since.
        foreach (var skin in Stage.FindAll<SkinnedMesh>()) skin.enabled = !state;
        return !state;
    }

    [DebugAction]
    bool ToggleTransparentGeometry(bool state)
    {
        // A material with queue 3000 counts as transparent, one with 2999 does not. A single such
        // material is enough to hide the whole node, and empty material slots are ignored because
        // a comparison with null is false.
        const int LastOpaqueQueue = 2999;
        allTransparent ??= Stage.FindAll<Renderer>().FindAll(r => r.node.layer != ScreenManager.layer && r.SharedMaterials.Any(m => m?.queue > LastOpaqueQueue));
        foreach (var renderer in allTransparent) renderer.node.IsActive = !state;
        DebugManager.Set("transparent", allTransparent.Count);
        return !state;
    }

    [DebugAction]
    bool ToggleSlopeMovement(bool state)
    {
        foreach (var slope in Stage.FindAll<CharacterSlopeMovement>()) slope.enabled = !state;
        return !state;
    }

    /// <summary>
    /// Takes and returns no state, so this is a one-way command: nothing in this class sets
    /// usePlatforms to true again.
    /// </summary>
    [DebugAction]
    void DisablePlatforms()
    {
        foreach (var walker in Stage.FindAll<CharacterPlatformMovement>()) walker.usePlatforms = false;
    }

    [DebugAction]
    void LogFontInfo() => Log.Info($"SCALED FONT SIZES: {{ {DebugUtils.ToList(ModernSettings.fontSizes.Take(5))} }}");
}
