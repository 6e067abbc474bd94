/*
 * Plays a second set of idle, walk and run clips in step with those of CharacterPlatformMovement,
 * for example on the bones of one arm. The clips are added when the component is enabled and stay
 * until it is destroyed. Enabling or disabling the layer only sets a target, or also the weight
 * itself for an immediate change. Update then moves the weight towards the target, copies weight
 * and time from the main clip states, and applies the transitions during a blend.
 */
namespace Clv;

/// <summary>Additional idle, walk and run clips, such as for an arm that holds something.</summary>
public class CharacterPlatformLayer : VexelBehavior
{
    public enum TransitionType { Transform, Rendering }

    /// <summary>A node or material property that changes with the posture.</summary>
    public class Transition
    {
        public TransitionType type;
        public Node transform, transformDisabled, transformEnabled;
        public string materialProperty;
        public Vector2 materialRange = new(0, 1);
        public Renderer[] renderers = [];

        internal void Apply(float weight)
        {
            if (type == TransitionType.Transform) TransitionBlender.InterpolateTransform(transform, transformDisabled, transformEnabled, weight);
            else TransitionBlender.SetMaterialProperty(renderers, materialProperty, materialRange, weight);
        }
    }

    public int layer = 100;
    /// <summary>The name of this posture, which the names of its clip states start with.</summary>
    public string prefix = "";
    public float blendSpeed = 1;
    public string enableEvent = "", disableEvent = "";
    public Clip idleClip, walkClip, runClip;
    /// <summary>The bones that the clips affect, including all bones below them. Empty: all bones.</summary>
    public Node[] mixingTransforms = [];
    public Transition[] transitions = [];
    public float weight;
    public ClipState idleState, walkState, runState;
    public CharacterPlatformMovement platform;

    /// <summary>
    /// applyTransitions stays set for the update in which a blend ends, and
    /// markTransitionsForUpdate forces one application in the first update, so that the nodes and
    /// materials match the initial weight.
    /// </summary>
    bool animationsInstalled, applyTransitions, markTransitionsForUpdate;
    float weightTarget, weightVelocity;

    protected override void Create()
    {
        platform = Get<CharacterPlatformMovement>();
        markTransitionsForUpdate = true;
    }

    protected override void Start()
    {
        if (enableEvent != "") EventManager.AddEventListener(enableEvent, EnableLayer);
        if (disableEvent != "") EventManager.AddEventListener(disableEvent, DisableLayer);
    }

    protected override void OnEnabled() => InstallAnimations();
    protected override void OnDestroyed() => UninstallAnimations();

    /// <summary>
    /// The names of these states also end in Idle, Walk or Run, by which SetupAnimations chooses
    /// the main clips, so it uses this check to skip them.
    /// </summary>
    public bool Owns(ClipState state) => state == idleState || state == walkState || state == runState;

    public void InstallAnimations()
    {
        // Disabling the component does not remove the clips, so enabling it again must not add
        // them twice.
        if (animationsInstalled) return;
        animationsInstalled = true;
        idleState = Install(idleClip, "_Idle", layer + 1);
        walkState = Install(walkClip, "_Walk", layer);
        runState = Install(runClip, "_Run", layer);
    }

    ClipState Install(Clip clip, string suffix, int targetLayer)
    {
        var state = myAnimation.AddClip(clip, prefix + suffix);
        state.Enabled = true;
        // The clips do not advance by themselves, because Follow sets their time in each update.
        state.Weight = state.Speed = 0;
        state.Layer = targetLayer;
        foreach (var bone in mixingTransforms) state.AddBone(bone);
        return state;
    }

    public void UninstallAnimations()
    {
        if (!animationsInstalled) return;
        animationsInstalled = false;
        myAnimation.RemoveClip(idleState.Name);
        myAnimation.RemoveClip(walkState.Name);
        myAnimation.RemoveClip(runState.Name);
    }

    public void EnableLayer() => weightTarget = 1;
    public void DisableLayer() => weightTarget = 0;
    public void EnableLayerImmediately() => Set(1);
    public void DisableLayerImmediately() => Set(0);

    void Set(float w)
    {
        // The target must change too, or the next update would blend back to the old one.
        weight = weightTarget = w;
        weightVelocity = 0;
    }

    // These only apply to the layer with the given posture.
    public void EnableLayer(string posture) => RunIfNamed(posture, EnableLayer);
    public void DisableLayer(string posture) => RunIfNamed(posture, DisableLayer);
    public void EnableLayerImmediately(string posture) => RunIfNamed(posture, EnableLayerImmediately);
    public void DisableLayerImmediately(string posture) => RunIfNamed(posture, DisableLayerImmediately);

    void RunIfNamed(string posture, Action action)
    {
        if (posture == prefix) action();
    }

    protected override void Update()
    {
        weight = Maths.AccelerateTowards(weight, weightTarget, ref weightVelocity, blendSpeed);
        Follow(idleState, platform.idleState);
        Follow(walkState, platform.walkState);
        Follow(runState, platform.runState);
        if (weight is > 0 and < 1) applyTransitions = true;
        if (applyTransitions || markTransitionsForUpdate)
            foreach (var transition in transitions) transition.Apply(weight);
        // Cleared only after the transitions are applied: if the weight goes from 0.98 to 1, the
        // flag is still set from the update before, so they also receive the exact final value 1.
        if (weight is 0 or 1) applyTransitions = false;
        markTransitionsForUpdate = false;
    }

    void Follow(ClipState state, ClipState source)
    {
        state.Enabled = weight > 0;
        // At a layer weight of 0.4, a main walk clip with weight 0.5 gives 0.2 here.
        state.Weight = source.Weight * weight;
        // Normalized time is a fraction of the clip length, so the steps match even if the clips
        // differ in length.
        state.NormalizedTime = source.NormalizedTime;
    }
}
