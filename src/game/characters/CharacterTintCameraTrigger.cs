namespace Clv;

/// <summary>Reduces how often the camera for a character's own image renders: only while the character is visible, and optionally only after a change.</summary>
public class CharacterTintCameraTrigger : VexelBehavior
{
    public Node tintCamera;
    /// <summary>Only renders on request, when the camera moves, and after a change of visibility or pause.</summary>
    public bool disableOnIdle;
    /// <summary>Minimum camera speed that counts as movement, in metres per second.</summary>
    public float linearIdleThreshold = 0.1f;
    public bool hasChanged, paused;
    public Camera cameraComponent;
    public Node cameraTransform;
    /// <summary>Renders in this frame.</summary>
    public bool markForRender;
    /// <summary>Clears the requests, including this one, in the next physics step.</summary>
    public bool markForClear;
    /// <summary>Requests an image even without a change.</summary>
    public bool forceMarkForRender;
    Vector3 lastPosition;

    protected override void Create()
    {
        cameraComponent = tintCamera.GetInChildren<Camera>();
        cameraTransform = cameraComponent.node;
        lastPosition = cameraTransform.Position;
        tintCamera.IsActive = false;
    }

    public void DisableOnIdle() => disableOnIdle = true;

    public void UpdateOnIdle()
    {
        if (disableOnIdle) cameraComponent.enabled = true;
        disableOnIdle = false;
    }

    public void MarkForRender() => forceMarkForRender = true;

    public void TogglePause(bool p)
    {
        paused = p;
        if (p) tintCamera.IsActive = false;
        hasChanged = true;
    }

    void OnVisible()
    {
        hasChanged = true;
        if (!paused) tintCamera.IsActive = true;
    }

    void OnInvisible() => tintCamera.IsActive = false;

    protected override void PhysicsStep()
    {
        if (markForClear) markForRender = markForClear = forceMarkForRender = false;
        if (!markForRender && myRenderer.IsVisible && (disableOnIdle || hasChanged))
        {
            float speed = Vector3.Distance(lastPosition, cameraTransform.Position) / Clock.Step;
            markForRender = speed > linearIdleThreshold || hasChanged;
            hasChanged = false;
        }
        lastPosition = cameraTransform.Position;
    }

    protected override void LateUpdate()
    {
        if (forceMarkForRender) markForRender = true;
        else if (!disableOnIdle) return;
        else if (!markForRender)
        {
            cameraComponent.enabled = false;
            markForClear = true;
            return;
        }
        if (!cameraComponent.enabled)
        {
            cameraComponent.enabled = true;
            markForRender = false;
        }
        else if (!markForRender) cameraComponent.enabled = false;
        markForClear = true;
    }
}
