namespace Clv;

/// <summary>Sends pointer events to objects: enter, over, exit, press, drag and release. There is one for the mouse and one for the touchscreen.</summary>
public sealed class PointerDispatcher(Func<IRaycaster, bool> isIgnored)
{
    /// <summary>In viewport coordinates, from 0 to 1.</summary>
    public Vector2 position;
    public float depth;
    public Node hover { get => field.OrNull(); private set; }
    public Node active { get => field.OrNull(); private set; }
    public Node receiver { get => field.OrNull(); private set; }
    public MultiRaycastHit hoverHit, activeHit;
    public IRaycaster raycaster;
    public bool isPressed, isReleased, isOnOverlay;
    /// <summary>Whether the pointer was pressed in the last call of <see cref="Dispatch"/>. <see cref="Reset"/> doesn't change it.</summary>
    bool wasDown;
    Vector2 pressPosition;
    /// <summary>Used in turn: one for the hovered object, one for the pressed object and one for the next search.</summary>
    readonly MultiRaycastHit[] hitPool = [new(), new(), new()];

    public Vector3 GetWorldPoint() => Camera.Main?.ViewportToWorld(new Vector3(position, depth)) ?? default;

    public void Reset()
    {
        receiver = active = hover = null;
        activeHit = hoverHit = null;
        isPressed = isReleased = isOnOverlay = false;
    }

    public void Dispatch(bool isDown)
    {
        var hit = FindHit();
        if (hit != null) depth = hit.depth;
        UpdateHover(hit);
        UpdatePress(isDown, hit != null && hit.source != RaycastSource.Scene);
        isReleased = !isDown && wasDown;
        isPressed = wasDown = isDown;
    }

    public void Tap()
    {
        if (FindHit() is not { } hit) return;
        depth = hit.depth;
        hover = active = hit.gameObject;
        hoverHit = activeHit = hit;
        hit.Send("OnTap");
    }

    /// <summary>Ends hovering and pressing. The objects receive the final events that they wait for.</summary>
    public void Cancel()
    {
        if (hover != null) hoverHit.Send("OnPointerExit");
        if (active != null)
        {
            activeHit.Send("OnPointerRelease");
            activeHit.Send("OnPointerExit");
        }
        active = hover = null;
        activeHit = hoverHit = null;
        isPressed = wasDown = false;
    }

    MultiRaycastHit GetFreeHit()
    {
        int index = 0;
        while (hitPool[index] == hoverHit || hitPool[index] == activeHit) index++;
        return hitPool[index];
    }

    MultiRaycastHit FindHit()
    {
        receiver = null;
        var hit = GetFreeHit();
        if (!RaycastUtility.RaycastAll(position, hit)) return null;
        raycaster = hit.raycaster;
        if (isIgnored(raycaster)) return null;
        receiver = hit.eventReceiver;
        return hit;
    }

    void UpdateHover(MultiRaycastHit hit)
    {
        var (previousHover, previousHit) = (hover, hoverHit);
        hover = hit?.gameObject;
        hoverHit = hit;
        if (hover != null && hover == previousHover)
        {
            hit.Send("OnPointerOver");
            return;
        }
        if (previousHover != null) previousHit.Send("OnPointerExit");
        hit?.Send("OnPointerEnter");
    }

    void UpdatePress(bool isDown, bool onOverlay)
    {
        if (active != null && isPressed)
        {
            if (isDown) activeHit.Send("OnPointerDrag");
            else Release();
        }
        else if (isDown && !isPressed && hover != null)
        {
            active = hover;
            activeHit = hoverHit;
            pressPosition = position;
            isOnOverlay = onOverlay;
            activeHit.Send("OnPointerPress");
        }
        if (!isDown) isOnOverlay = false;
    }

    /// <summary>Whether the pointer has stayed where the press started. In this case, it is a click even if the object, such as a walking character, has moved away.</summary>
    bool IsWithinDragDistance => ((position - pressPosition) * new Vector2(Devices.Display.Width, Devices.Display.Height)).Length() < CanvasEvents.DragDistance;

    void Release()
    {
        var (pressedNode, hit) = (active, activeHit);
        hit.Send("OnPointerRelease");
        if (pressedNode == hover || hit.source == RaycastSource.Scene && IsWithinDragDistance) hit.Send("OnPointerReleaseAsButton");
        active = null;
        activeHit = null;
    }
}
