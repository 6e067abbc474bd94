namespace Clv;

/// <summary>Spares the camera that takes a character's own picture: it looks while somebody sees the character, and perhaps only when something has moved.</summary>
public class CharacterTintCameraTrigger : VexelBehavior
{
    public Node tintCamera;
    /// <summary>Only looks when told to, or when the camera moves.</summary>
    public bool disableOnIdle;
    /// <summary>Metres a second that count as moving.</summary>
    public float linearIdleThreshold = 0.1f;
    public bool hasChanged, paused;
    public Camera cameraComponent;
    public Node cameraTransform;
    /// <summary>To be taken in this frame; taken, and to be forgotten at the next step; and taken whatever else happens.</summary>
    public bool markForRender, markForClear, forceMarkForRender;
    Vector3 lastPosition;

    protected override void Create()
    {
        cameraComponent = tintCamera.GetInChildren<Camera>();
        cameraTransform = cameraComponent.node;
        lastPosition = cameraTransform.Position;
        tintCamera.Active = false;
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
        if (p) tintCamera.Active = false;
        hasChanged = true;
    }

    void OnVisible()
    {
        hasChanged = true;
        if (!paused) tintCamera.Active = true;
    }

    void OnInvisible() => tintCamera.Active = false;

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
