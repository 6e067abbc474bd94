namespace Clv;

/// <summary>A character's table of gestures, played over its walk by name.</summary>
public class CharacterGestures : VexelBehavior
{
    public int baseAnimationLayer;
    public Gesture[] gestures = [];
    public readonly Dictionary<string, Gesture> gesturesByName = [];
    public readonly Dictionary<int, Gesture[]> gesturesByLayer = [];
    public readonly SortedDictionary<int, GestureBlend> blends = [];
    public float baseWeight = 1;

    /// <summary>Something begins or ends.</summary>
    public bool Busy => false;

    public void Enter(string name) { }
    public void Exit(string name, bool sameLayer = false, bool force = false, float speed = 4) { }
    public void Snap(string name) { }
    public void Blend(string name, float weight, float acceleration, float speed) { }
    public void Reset(string name) { }
    public void ExitLayer(int layer) { }
    public void ExitAll() { }
    public void ResetAll() { }
}
