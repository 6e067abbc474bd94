/*
 * Gives each gesture its own range of animation layers and lets gestures that share a gesture
 * layer compete through one GestureBlend. Create builds the lookups by name and by layer, which
 * the public methods rely on. Those methods change a gesture's state and tell its blend which mode
 * to use, and Update then carries this out frame by frame. Methods that take a name throw an
 * ArgumentException if it is unknown.
 */
namespace Clv;

/// <summary>Plays a character's gestures by name, on top of its movement.</summary>
public class CharacterGestures : VexelBehavior
{
    const int LayersPerGesture = 3;

    /// <summary>The first animation layer of the gestures. It must be above those of walking, idling and limping, whose clips would cover the gestures.</summary>
    public int baseAnimationLayer = 30;
    public Gesture[] gestures = [];
    public readonly Dictionary<string, Gesture> gesturesByName = [];
    public readonly Dictionary<int, Gesture[]> gesturesByLayer = [];
    public readonly Dictionary<int, GestureBlend> blends = [];
    /// <summary>
    /// Copied into each gesture on every Update, so a change here takes effect on the next frame
    /// and a value set on a single gesture is overwritten.
    /// </summary>
    public float baseWeight = 1;

    /// <summary>Whether any gesture is active and not in its loop.</summary>
    public bool Busy
    {
        get
        {
            foreach (var gesture in gestures)
                if (gesture.state is not (GestureState.Inactive or GestureState.MainClipLoop)) return true;
            return false;
        }
    }

    protected override void Create()
    {
        // Gesture layers only give the order and the groups. Three gestures on layers 0, 0 and 1
        // start at animation layers 30, 33 and 36, but get two blends, with the keys 0 and 1.
        int layer = baseAnimationLayer;
        foreach (var gesture in gestures.OrderBy(g => g.layer))
        {
            gesturesByName[gesture.name] = gesture;
            gesture.baseWeight = baseWeight;
            gesture.Setup(myAnimation, layer);
            layer += LayersPerGesture;
        }
        foreach (var group in gestures.GroupBy(g => g.layer).OrderBy(g => g.Key))
        {
            gesturesByLayer[group.Key] = [.. group];
            blends[group.Key] = new GestureBlend { layer = group.Key, gesturesInLayer = gesturesByLayer[group.Key] };
        }
    }

    protected override void Update()
    {
        // Keep these three passes apart: the blends go first, then the gestures with the current
        // base weight, and normalizing comes last, after each gesture has been updated.
        foreach (var blend in blends.Values) blend.UpdateBlend();
        foreach (var gesture in gestures)
        {
            gesture.baseWeight = baseWeight;
            gesture.Update();
        }
        foreach (var blend in blends.Values) blend.UpdateNormalize();
    }

    Gesture GetGesture(string name) => gesturesByName.TryGetValue(name, out var gesture) ? gesture : throw new ArgumentException("Gesture not found: " + name);

    public void Enter(string name)
    {
        var gesture = GetGesture(name);
        gesture.Enter();
        blends[gesture.layer].SetGesture(gesture, GestureBlendMode.Auto);
    }

    /// <summary>
    /// The speed only counts with force. With sameLayer, the blend is released and the other
    /// gestures of the layer end in the same way.
    /// </summary>
    public void Exit(string name, bool sameLayer = false, bool force = false, float speed = 4)
    {
        var gesture = GetGesture(name);
        var blend = blends[gesture.layer];
        End(gesture, force, speed);
        // Ends a fixed or snapped weight, but only if this gesture holds the layer. If another one
        // dominates, its mode stays.
        if (blend.dominantGesture == gesture) blend.mode = GestureBlendMode.Auto;
        if (!sameLayer) return;
        blend.Release();
        foreach (var other in blend.gesturesInLayer)
            if (other != gesture) End(other, force, speed);
    }

    static void End(Gesture gesture, bool force, float speed)
    {
        if (force) gesture.ForceExit(speed);
        else gesture.Exit();
    }

    public void Snap(string name)
    {
        var gesture = GetGesture(name);
        gesture.Snap();
        blends[gesture.layer].SetGesture(gesture, GestureBlendMode.Off);
    }

    /// <summary>Keeps a looping gesture at a given weight.</summary>
    public void Blend(string name, float weight, float acceleration, float speed)
    {
        var gesture = GetGesture(name);
        var blend = blends[gesture.layer];
        blend.SetGesture(gesture, acceleration > 0 ? GestureBlendMode.Blend : GestureBlendMode.BlendManual);
        // Without acceleration the weight applies at once. Otherwise the blend keeps its present
        // value as the starting point on the way to blendTarget.
        if (acceleration <= 0) blend.blend = weight;
        blend.blendVelocity = 0;
        blend.blendTarget = weight;
        blend.blendAcceleration = acceleration;
        blend.blendSpeed = speed;
    }

    public void Reset(string name) => GetGesture(name).Reset();

    public void ExitLayer(int layer)
    {
        // A layer without gestures is ignored, whereas an unknown name throws.
        if (!blends.TryGetValue(layer, out var blend)) return;
        blend.Release();
        foreach (var gesture in blend.gesturesInLayer) gesture.Exit();
    }

    public void ExitAll()
    {
        foreach (var gesture in gestures) gesture.Exit();
    }

    public void ResetAll()
    {
        foreach (var gesture in gestures) gesture.Reset();
    }
}
