/*
 * Runs a gesture as a state machine over up to three clips. Setup comes first because it supplies
 * the player. Enter then adds the clips, and Update, meant to run once per frame, advances their
 * times, computes the weights and switches state until Finish or Reset removes the clips. The in
 * and out clips lie one layer above the main clip, so they can fade over it. Something else must
 * raise blendWeight after Enter, since Clear sets it to 0 and it caps the weight.
 */
namespace Clv;

/// <summary>
/// InClip is skipped without an in clip, and OutClip is reached only if there is an out clip.
/// ForceExit can interrupt any state.
/// </summary>
public enum GestureState { Inactive, InClip, MainClipOnce, MainClipLoop, OutClip, ForceExit }

/// <summary>A gesture: a main clip, with optional clips before and after it. Its clips are only in the <see cref="ClipPlayer"/> while it runs.</summary>
public class Gesture : IComparable<Gesture>
{
    public enum TransitionType { Transform, Rendering }

    /// <summary>A node or material property that changes with the gesture.</summary>
    public class Transition
    {
        public TransitionType type;
        /// <summary>
        /// Start and length of the ramp, as fractions of a main clip that plays once: 0.2 and 0.5
        /// ramp from 20% to 70% of it. Looping gestures ignore both.
        /// </summary>
        public float weightBias, weightScale = 1;
        public Node transform, transformFrom, transformTo;
        public string materialProperty;
        public Vector2 materialRange = new(0, 1);
        public Renderer[] renderers = [];

        internal void Apply(float weight)
        {
            if (type == TransitionType.Transform) TransitionBlender.InterpolateTransform(transform, transformFrom, transformTo, weight);
            else TransitionBlender.SetMaterialProperty(renderers, materialProperty, materialRange, weight);
        }
    }

    public string name;
    public Clip inClip, mainClip, outClip;
    /// <summary>If set, the clips only move this bone and those below it.</summary>
    public Node mixingTransform;
    public bool additive;
    public bool mixInClip = true, mixMainClip = true, mixOutClip = true;
    public float clipSpeed = 1;
    public float blendTime = 0.5f;
    /// <summary>Gestures of higher layers cover the others. <see cref="GestureBlend"/> balances those of the same layer.</summary>
    public int layer;
    public Transition[] transitions = [];

    public GestureState state;
    /// <summary>
    /// Scales the clips and the transitions of a loop, but not the weight field. Clear restores 1,
    /// so set it after Enter.
    /// </summary>
    public float baseWeight = 1;
    /// <summary>Upper limit of the weight, set by <see cref="GestureBlend"/>.</summary>
    public float blendWeight;
    /// <summary>
    /// Eased progress of the whole gesture from 0 to 1, which GestureBlend reads to balance the
    /// layer.
    /// </summary>
    public float weight;

    ClipPlayer animation;
    int baseLayer;
    public ClipState inAnimState, outAnimState;
    ClipState mainAnimState;
    bool mainLoopExit;
    /// <summary>
    /// mainLoopWeight is linear and also serves to fade out a clip that plays once.
    /// adjustedBlendTime is the blend time shared by all clips of the current run.
    /// </summary>
    float mainLoopWeight, forceExitSpeed, adjustedBlendTime;

    public bool Loops => mainClip.Wrap == Wrap.Loop;
    float Step => Clock.Delta * clipSpeed;

    /// <summary>
    /// The gesture occupies firstLayer and the layer above it, so the next gesture layer has to
    /// start at least two higher.
    /// </summary>
    public void Setup(ClipPlayer player, int firstLayer)
    {
        animation = player;
        baseLayer = firstLayer;
        // A blend time of 0 would cause a division by zero.
        blendTime = MathF.Max(blendTime, 0.001f);
    }

    /// <summary>
    /// Sorts lower layers first.
    /// </summary>
    public int CompareTo(Gesture other) => layer - other.layer;

    public void Enter()
    {
        // A running gesture is not restarted; it has to finish or be reset first.
        if (state != GestureState.Inactive) return;
        Log("entering gesture: ");
        Clear();
        adjustedBlendTime = blendTime;
        mainAnimState = Add(mainClip, "_Main", baseLayer, mixMainClip);
        if (inClip != null)
        {
            state = GestureState.InClip;
            inAnimState = Add(inClip, "_In", baseLayer + 1, mixInClip);
            inAnimState.Enabled = true;
        }
        else
        {
            state = MainState;
            mainAnimState.Enabled = true;
        }
        if (outClip != null) outAnimState = Add(outClip, "_Out", baseLayer + 1, mixOutClip);
    }

    GestureState MainState => Loops ? GestureState.MainClipLoop : GestureState.MainClipOnce;

    /// <summary>Adds a clip whose time the gesture advances itself. Short clips shorten the blend.</summary>
    ClipState Add(Clip clip, string suffix, int clipLayer, bool useMixingBone)
    {
        // Half the clip at most, so that its fade-in and fade-out don't overlap. At speed 1, a
        // clip of 0.6 s reduces a blend of 0.5 s to 0.3 s, for the other clips too.
        adjustedBlendTime = MathF.Min(adjustedBlendTime, clip.Length / clipSpeed * 0.5f);
        var clipState = animation.AddClip(clip, name + suffix);
        clipState.Enabled = false;
        clipState.Layer = clipLayer;
        clipState.Weight = clipState.Speed = clipState.Time = 0;
        clipState.Additive = additive;
        // The gesture itself decides when the clip ends.
        if (clipState.Wrap == Wrap.Once) clipState.Wrap = Wrap.Hold;
        if (useMixingBone && mixingTransform.Exists()) clipState.AddBone(mixingTransform);
        return clipState;
    }

    public void EnterMainLoop()
    {
        Enter();
        // At its end, the in clip hands over to the main clip in the next Update. Without an in
        // clip, the main clip fades in as after Enter.
        if (inAnimState != null) inAnimState.NormalizedTime = 1;
    }

    public void Snap()
    {
        EnterMainLoop();
        // Skips the fade-in of a loop that has no in clip. The weight still can't exceed
        // blendWeight.
        mainLoopWeight = 1;
        Log("snapped to gesture: ");
    }

    public void Exit()
    {
        if (state == GestureState.Inactive) return;
        // During the in clip this is only remembered: the clip plays to its end, and the main
        // state then reacts.
        mainLoopExit = true;
        // Without an in clip this is still 0 here, and the fade-out would end at once instead of
        // starting from full weight.
        if (state == GestureState.MainClipOnce) mainLoopWeight = 1;
    }

    /// <summary>
    /// Fades out whatever is playing, without the out clip. The speed is in weight per second and
    /// ignores clipSpeed: at 2, full weight is gone after half a second.
    /// </summary>
    public void ForceExit(float speed)
    {
        state = GestureState.ForceExit;
        forceExitSpeed = speed;
    }

    /// <summary>Ends the gesture immediately and resets its transitions.</summary>
    public void Reset()
    {
        // Must precede Clear, which sets the state to Inactive. Transitions of an inactive gesture
        // stay untouched.
        if (state != GestureState.Inactive)
            foreach (var t in transitions) t.Apply(0);
        Clear();
    }

    void Clear()
    {
        state = GestureState.Inactive;
        Remove(ref inAnimState);
        Remove(ref mainAnimState);
        Remove(ref outAnimState);
        adjustedBlendTime = mainLoopWeight = blendWeight = weight = 0;
        mainLoopExit = false;
        baseWeight = 1;
    }

    void Remove(ref ClipState clip)
    {
        if (clip == null) return;
        clip.Enabled = false;
        animation.RemoveClip(clip.Name);
        clip = null;
    }

    /// <summary>
    /// Unlike Reset, this leaves the transitions at the values applied last.
    /// </summary>
    void Finish()
    {
        Clear();
        Log("exited gesture: ");
    }

    public void Update()
    {
        switch (state)
        {
            case GestureState.Inactive: return;
            case GestureState.InClip: UpdateInClip(); break;
            case GestureState.MainClipOnce: UpdateMainClipOnce(); break;
            case GestureState.MainClipLoop: UpdateMainClipLoop(); break;
            case GestureState.OutClip: UpdateOutClip(); break;
            case GestureState.ForceExit: UpdateForceExit(); break;
        }
        weight = MathF.Min(weight, blendWeight);
        // Finish or Reset has just removed the clips, so there is no time left to read.
        if (mainAnimState == null) return;
        foreach (var t in transitions)
            t.Apply(Loops ? weight * baseWeight : Lerp.EaseInOut(0, 1, mainAnimState.NormalizedTime, t.weightBias, t.weightScale));
    }

    void UpdateInClip()
    {
        inAnimState.Time += Step;
        float progress = inAnimState.NormalizedTime, blendFraction = adjustedBlendTime / inAnimState.Length;
        weight = Lerp.EaseInOut(0, 1, progress, 0, blendFraction);
        inAnimState.Weight = MathF.Min(weight * Lerp.EaseInOut(1, 0, progress, 1 - blendFraction, blendFraction) * baseWeight, blendWeight);
        if (progress > 1 - blendFraction && !mainAnimState.Enabled)
        {
            // Starts the main clip as far in as the overlap has progressed: with a blend of 0.5 s
            // and an in clip at 1.6 of 2 s, it starts at 0.1 s. It can have its full weight at
            // once because the in clip covers it while fading out.
            mainAnimState.Time = adjustedBlendTime - (inAnimState.Length - inAnimState.Time);
            mainAnimState.Weight = baseWeight;
            mainAnimState.Enabled = true;
            mainLoopWeight = 1;
        }
        if (inAnimState.Enabled && progress < 1) return;
        inAnimState.Weight = 0;
        inAnimState.Enabled = false;
        mainLoopWeight = 1;
        state = MainState;
    }

    void UpdateMainClipOnce()
    {
        mainAnimState.Time += Step;
        float progress = mainAnimState.NormalizedTime, blendFraction = adjustedBlendTime / mainAnimState.Length;
        // With an in clip, the main clip has already been faded in beneath it.
        float c = inClip == null ? Lerp.EaseInOut(0, 1, progress, 0, blendFraction) : 1;
        if (outClip == null) c *= Lerp.EaseInOut(1, 0, progress, 1 - blendFraction, blendFraction);
        bool isDone = false;
        if (mainLoopExit)
        {
            mainLoopWeight = Motion.MoveTowards(mainLoopWeight, 0, Clock.Delta / blendTime);
            c *= mainLoopWeight;
            // An early exit fades the main clip and ends the gesture, normally without reaching
            // the out clip.
            isDone = c == 0;
        }
        weight = c;
        mainAnimState.Weight = MathF.Min(c * baseWeight, blendWeight);
        // The out clip overlaps the last part of the main clip, and starts as far in as that
        // overlap has progressed.
        if (outAnimState != null && progress >= 1 - blendFraction)
        {
            outAnimState.Time = adjustedBlendTime - (mainAnimState.Length - mainAnimState.Time);
            outAnimState.Enabled = true;
            state = GestureState.OutClip;
        }
        if (isDone || outAnimState == null && (!mainAnimState.Enabled || progress >= 1)) Finish();
    }

    void UpdateMainClipLoop()
    {
        mainAnimState.Time += Step;
        // A falling blendWeight lowers the loop at once; after it rises again, the loop recovers
        // only at the speed of the blend.
        mainLoopWeight = MathF.Min(Motion.MoveTowards(mainLoopWeight, mainLoopExit ? 0 : 1, Clock.Delta / adjustedBlendTime), blendWeight);
        weight = Lerp.EaseInOut(0, 1, mainLoopWeight);
        mainAnimState.Weight = weight * baseWeight;
        if (!mainLoopExit) return;
        if (outAnimState != null)
        {
            // The out clip starts from its beginning in the same frame, while the loop stops
            // advancing and holds its pose beneath it.
            outAnimState.Enabled = true;
            state = GestureState.OutClip;
        }
        else if (mainLoopWeight == 0) Finish();
    }

    void UpdateOutClip()
    {
        outAnimState.Time += Step;
        float progress = outAnimState.NormalizedTime, blendFraction = adjustedBlendTime / outAnimState.Length;
        weight = Lerp.EaseInOut(1, 0, progress, 1 - blendFraction, blendFraction);
        outAnimState.Weight = MathF.Min(Lerp.EaseInOut(0, 1, progress, 0, blendFraction) * weight * baseWeight, blendWeight);
        // Only now does the out clip cover the main clip completely; disabling it earlier would
        // let lower layers show through.
        if (progress >= blendFraction) mainAnimState.Enabled = false;
        if (!outAnimState.Enabled || progress >= 1) Finish();
    }

    void UpdateForceExit()
    {
        float step = Clock.Delta * forceExitSpeed;
        weight = MathF.Max(weight - step, 0);
        // The single | evaluates all three calls, so every clip fades in each frame. With || the
        // first visible clip would keep the others from fading.
        if (!(Fade(inAnimState, step) | Fade(mainAnimState, step) | Fade(outAnimState, step))) Reset();

        static bool Fade(ClipState clip, float step)
        {
            if (clip == null) return false;
            clip.Weight = MathF.Max(clip.Weight - step, 0);
            return clip.Weight > 0;
        }
    }

    void Log(string what) => DebugManager.Log(() => $"{animation.name}: {what}{name}", DebugMask.Character);
}
