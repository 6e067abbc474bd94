namespace Clv;

/// <summary>Base class of the game's components. Gives access to the most used components of their node.</summary>
public abstract class VexelBehavior : Behaviour
{
    CachedComponent<ClipPlayer> _myAnimation;
    CachedComponent<SoundSource> _myAudioSource;
    CachedComponent<Collider> _myCollider;
    CachedComponent<BitmapText> _myText;
    CachedComponent<Camera> _myCamera;
    CachedComponent<Light> _myLight;
    CachedComponent<Renderer> _myRenderer;
    CachedComponent<RigidBody> _myRigidbody;

    public ClipPlayer myAnimation => _myAnimation.Get(node);
    public SoundSource myAudioSource => _myAudioSource.Get(node);
    public Collider myCollider => _myCollider.Get(node);
    public BitmapText myText => _myText.Get(node);
    public Camera myCamera => _myCamera.Get(node);
    public Light myLight => _myLight.Get(node);
    public Renderer myRenderer => _myRenderer.Get(node);
    public RigidBody myRigidbody => _myRigidbody.Get(node);

    /// <summary>Whether a condition is met. An empty one is not.</summary>
    protected static bool IsMet(string condition) => GameStateManager.CheckCondition(condition, false);
}
