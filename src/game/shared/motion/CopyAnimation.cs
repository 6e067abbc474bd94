/*
 * Makes this node's clips mirror those of targetAnimation, paired by name through map. Start
 * resolves the names to clip states, and LateUpdate copies from state to state and then samples.
 */
namespace Clv;

public class AnimationNameMap
{
    public string from, to;
}

/// <summary>Copies the state of another node's clips in every frame.</summary>
public class CopyAnimation : VexelBehavior
{
    public ClipPlayer targetAnimation;
    public AnimationNameMap[] map = [];
    (ClipState from, ClipState to)[] _stateMap = [];

    protected override void Start()
    {
        // Throws if either player lacks a named clip. Later changes to map have no effect.
        _stateMap = Array.ConvertAll(map, pair => (targetAnimation.GetRequiredClip(pair.from), myAnimation.GetRequiredClip(pair.to)));
        // At speed 0, the clips get their time from LateUpdate alone.
        foreach (var (_, to) in _stateMap) to.Speed = 0;
    }

    protected override void LateUpdate()
    {
        myAnimation.enabled = targetAnimation.enabled;
        if (!myAnimation.enabled) return;
        foreach (var (from, to) in _stateMap)
        {
            to.Enabled = from.Enabled;
            if (!to.Enabled) continue;
            to.Layer = from.Layer;
            to.Weight = from.Weight;
            to.NormalizedTime = from.NormalizedTime;
        }
        myAnimation.Sample();
    }
}
