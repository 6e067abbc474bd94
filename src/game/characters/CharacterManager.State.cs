/*
 * Changes settings of the character's components and remembers what to go back to. The top entry
 * of stateStack holds the values to restore: PushState fills a new one from the live settings, and
 * LookAt, Follow and SetMobility store the previous value in it before they change anything. The
 * Clear methods undo a single setting and leave the stack as it is, while PopState removes the
 * entry and applies it as a whole. Components that are missing are skipped there.
 */
namespace Clv;

// Settings such as mobility, look direction and followed character, with a stack to restore them.
public partial class CharacterManager
{
    /// <summary>Its lowest entry exists from the start and is never removed.</summary>
    public readonly Stack<CharacterManagerState> stateStack = new();

    public void PushState() => stateStack.Push(new CharacterManagerState
    {
        platformMobility = platform?.mobility ?? 0,
        // Moves disable automatic rotation only while they last.
        platformAutoRotate = isMoving ? stateStack.Peek().platformAutoRotate : platform?.autoRotate ?? false,
        poiManual = poi?.manual ?? false,
        poiUseEulers = poi?.useEulers ?? false,
        poiEulers = poi?.eulers ?? default,
        poiTransform = poi?.poi,
        followerTarget = follower?.target,
    });

    public void PopState()
    {
        // Keeps the lowest entry, since the other methods peek at the stack without checking
        // whether it is empty.
        if (stateStack.Count < 2) return;
        var state = stateStack.Pop();
        if (platform != null)
        {
            platform.mobility = state.platformMobility;
            // Automatic rotation comes from the entry below, now on top, not from the removed one.
            // During a move it stays off.
            platform.autoRotate = !isMoving && stateStack.Peek().platformAutoRotate;
        }
        if (poi != null)
        {
            poi.manual = state.poiManual;
            poi.useEulers = state.poiUseEulers;
            poi.eulers = state.poiEulers;
            poi.poi = state.poiTransform;
        }
        if (follower != null) follower.target = state.followerTarget;
    }

    public void LookAt(Node t) => Look(t, default, false);
    public void LookAt(Vector3 eulers) => Look(null, eulers, true);

    void Look(Node t, Vector3 eulers, bool useEulers)
    {
        if (poi == null) return;
        // Saves all four values before the first is overwritten, so that PopState can bring back
        // an earlier target or direction.
        var state = stateStack.Peek();
        state.poiManual = poi.manual;
        state.poiUseEulers = poi.useEulers;
        state.poiEulers = poi.eulers;
        state.poiTransform = poi.poi;
        poi.manual = true;
        poi.useEulers = useEulers;
        poi.eulers = eulers;
        poi.poi = t;
    }

    public void ClearLook()
    {
        if (poi == null) return;
        // The target is dropped, not restored. Only the two mode flags return to their saved
        // values.
        poi.poi = null;
        poi.manual = stateStack.Peek().poiManual;
        poi.useEulers = stateStack.Peek().poiUseEulers;
    }

    public void Follow(CharacterManager c)
    {
        if (follower == null) return;
        stateStack.Peek().followerTarget = follower.target;
        follower.target = c.agent;
    }

    public void ClearFollow()
    {
        if (follower != null) follower.target = null;
    }

    public void SetMobility(float m)
    {
        if (platform == null) return;
        // Only one earlier value is kept: going from 1 to 0.5 and then to 0 leaves 0.5 in the
        // entry, which is what ClearMobility returns to.
        stateStack.Peek().platformMobility = platform.mobility;
        platform.mobility = m;
    }

    public void SetMobility(string m) => SetMobility(Maths.ToFloat(m));

    public void ClearMobility()
    {
        if (platform != null) platform.mobility = stateStack.Peek().platformMobility;
    }

    public void Clear()
    {
        ClearMove();
        ClearLook();
        ClearFollow();
        ClearMobility();
        isAligning = false;
    }

    /// <summary>
    /// Writes the top entry too, because PushState and PopState take the setting from there while a
    /// move has rotation switched off.
    /// </summary>
    public void AutoRotate() => platform.autoRotate = stateStack.Peek().platformAutoRotate = true;
    public void FreeRotate() => platform.autoRotate = stateStack.Peek().platformAutoRotate = false;
    public void SetMovementSpeedFactor(string factor) => platform.movementSpeedFactor = Maths.ToFloat(factor);
    public void SetModulationFactor(string factor) => platform.modulationFactor = Maths.ToFloat(factor);

    // For characters with a CharacterTintCameraTrigger.
    public void PeriodicRendering() => node.SendDown("DisableOnIdle");
    public void ContinuousRendering() => node.SendDown("UpdateOnIdle");
    public void MarkForRender()
    {
        // Addresses the children, not the node itself, which carries this method of the same name.
        foreach (var child in node.Children) child.SendDown("MarkForRender");
    }
}
