namespace Clv;

/// <summary>Sends pointer events to objects: enter, over, exit, press, drag, release and tap. There is one for the mouse, and one for fingers and pens.</summary>
public sealed class PointerDispatcher(Func<IRaycaster, bool> isIgnored)
{
    /// <summary>In viewport coordinates, from 0 to 1.</summary>
    public Vector2 Position;
    public float Depth;
    public Node Hover { get => field.OrNull(); private set; }
    public Node Active { get => field.OrNull(); private set; }
    public Node Receiver { get => field.OrNull(); private set; }
    public MultiRaycastHit HoverHit, ActiveHit;
    public IRaycaster Raycaster;
    public bool IsPressed, IsReleased, IsOnOverlay;
    /// <summary>Whether the pointer was pressed in the last call of <see cref="Dispatch"/>. Only <see cref="Cancel"/> resets it, not <see cref="Reset"/>.</summary>
    bool wasDown;
    Vector2 pressPosition;
    /// <summary>Used in turn: one for the hovered object, one for the pressed object and one for the next search.</summary>
    readonly MultiRaycastHit[] hitPool = [new(), new(), new()];

    public Vector3 GetWorldPoint() => Camera.Main?.ViewportToWorld(new Vector3(Position, Depth)) ?? default;

    public void Reset()
    {
        Receiver = Active = Hover = null;
        ActiveHit = HoverHit = null;
        IsPressed = IsReleased = IsOnOverlay = false;
    }

    public void Dispatch(bool isDown)
    {
        var hit = FindHit();
        if (hit != null) Depth = hit.depth;
        UpdateHover(hit);
        UpdatePress(isDown, hit != null && hit.source != RaycastSource.Scene);
        IsReleased = !isDown && wasDown;
        IsPressed = wasDown = isDown;
    }

    public void Tap()
    {
        if (FindHit() is not { } hit) return;
        Depth = hit.depth;
        Hover = Active = hit.gameObject;
        HoverHit = ActiveHit = hit;
        hit.Send("OnTap");
    }

    /// <summary>Ends hovering and pressing. The objects receive the final events that they wait for.</summary>
    public void Cancel()
    {
        if (Hover != null) HoverHit.Send("OnPointerExit");
        if (Active != null)
        {
            ActiveHit.Send("OnPointerRelease");
            ActiveHit.Send("OnPointerExit");
        }
        Active = Hover = null;
        ActiveHit = HoverHit = null;
        IsPressed = wasDown = false;
    }

    MultiRaycastHit GetFreeHit()
    {
        int index = 0;
        while (hitPool[index] == HoverHit || hitPool[index] == ActiveHit) index++;
        return hitPool[index];
    }

    MultiRaycastHit FindHit()
    {
        Receiver = null;
        var hit = GetFreeHit();
        if (!RaycastUtility.RaycastAll(Position, hit)) return null;
        Raycaster = hit.raycaster;
        if (isIgnored(Raycaster)) return null;
        Receiver = hit.eventReceiver;
        return hit;
    }

    void UpdateHover(MultiRaycastHit hit)
    {
        var (previousHover, previousHit) = (Hover, HoverHit);
        Hover = hit?.gameObject;
        HoverHit = hit;
        if (Hover != null && Hover == previousHover)
        {
            hit.Send("OnPointerOver");
            return;
        }
        if (previousHover != null) previousHit.Send("OnPointerExit");
        hit?.Send("OnPointerEnter");
    }

    void UpdatePress(bool isDown, bool onOverlay)
    {
        if (Active != null && IsPressed)
        {
            if (isDown) ActiveHit.Send("OnPointerDrag");
            else Release();
        }
        else if (isDown && !IsPressed && Hover != null)
        {
            Active = Hover;
            ActiveHit = HoverHit;
            pressPosition = Position;
            IsOnOverlay = onOverlay;
            ActiveHit.Send("OnPointerPress");
        }
        if (!isDown) IsOnOverlay = false;
    }

    /// <summary>Whether the pointer is close to where the press started. In this case, an object of the scene, such as a walking character, counts as pressed even if it has moved away.</summary>
    bool IsWithinDragDistance => ((Position - pressPosition) * new Vector2(Devices.Display.Width, Devices.Display.Height)).Length() < CanvasEvents.DragDistance;

    void Release()
    {
        var (pressedNode, hit) = (Active, ActiveHit);
        hit.Send("OnPointerRelease");
        if (pressedNode == Hover || hit.source == RaycastSource.Scene && IsWithinDragDistance) hit.Send("OnPointerReleaseAsButton");
        Active = null;
        ActiveHit = null;
    }
}
