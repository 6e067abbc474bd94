namespace Clv;

/// <summary>A second way of standing, walking and running for some bones: a burden carried, a changed posture.</summary>
public class CharacterPlatformLayer : VexelBehavior
{
    public enum TransitionType { Transform, Rendering }

    /// <summary>Something that changes along with the posture.</summary>
    public class Transition
    {
        public TransitionType type;
        public Node transform, transformDisabled, transformEnabled;
        public string materialProperty;
        public Vector2 materialRange = new(0, 1);
        public Renderer[] renderers = [];
    }

    public int layer = 100;
    public string prefix;
    public float blendSpeed = 1;
    public string enableEvent = "", disableEvent = "";
    public Clip idleClip, walkClip, runClip;
    public Node[] mixingTransforms = [];
    public Transition[] transitions = [];
    public float weight;
    public ClipState idleState, walkState, runState;
    public CharacterPlatformMovement platform;
    public bool animationsInstalled, applyTransitions, markTransitionsForUpdate;
    public float weightTarget, weightVelocity;

    public void EnableLayer() { }
    public void EnableLayer(string prefix) { }
    public void DisableLayer() { }
    public void DisableLayer(string prefix) { }
    public void EnableLayerImmediately() { }
    public void EnableLayerImmediately(string prefix) { }
    public void DisableLayerImmediately() { }
    public void DisableLayerImmediately(string prefix) { }
    public void InstallAnimations() { }
    public void UninstallAnimations() { }
}
