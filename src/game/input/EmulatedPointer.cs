/*
 * Turns a position and a press flag, both set by other code, into pointer messages for nodes. Each
 * Dispatch finds the node under the position, updates the hover, then starts, continues or ends a
 * press. The properties carry the state from one call to the next, so position and press must be
 * set before Dispatch, which is meant to run once per frame.
 */
namespace Clv;

/// <summary>A pointer that code moves and presses.</summary>
public class EmulatedPointer
{
    public bool press;
    /// <summary>In viewport coordinates, from 0 to 1.</summary>
    public Vector2 position;
    public bool continuous;
    bool wasPressed, isOnScreenLayer;

    public bool pressed { get; private set; }
    /// <summary>Whether a press has started in this frame.</summary>
    public bool released { get; private set; }
    public bool overlay { get; private set; }
    public float depth { get; private set; }
    public Node hover { get; private set; }
    public Node active { get; private set; }
    public Node receiver { get; private set; }

    public EmulatedPointer() => Reset();

    public EmulatedPointer(Vector2 p) : this() => position = p;

    public void Reset()
    {
        pressed = released = overlay = false;
        depth = 0;
        receiver = active = hover = null;
        continuous = true;
        position = new Vector2(0.5f);
    }

    public void Cancel()
    {
        if (hover.Exists()) Send(hover, "OnPointerExit");
        if (active.Exists())
        {
            Send(active, "OnPointerRelease");
            Send(active, "OnPointerExit");
        }
        active = hover = null;
        pressed = wasPressed = false;
    }

    /// <summary>
    /// The receiver gets the same message. It comes from the latest FindHovered and is null after a
    /// scene hit or a miss.
    /// </summary>
    public void Send(Node obj, string message)
    {
        obj.Send(message);
        receiver.OrNull()?.Send(message);
    }

    public void Dispatch()
    {
        UpdateHover(FindHovered());
        // Until the end of this method, pressed still holds the state of the previous call. A
        // press that starts over nothing therefore never activates a node that the pointer reaches
        // while held: pressed is already true by then.
        if (active.Exists() && pressed)
        {
            if (press) Send(active, "OnPointerDrag");
            else Release();
        }
        else if (press && !pressed && hover.Exists())
        {
            active = hover;
            overlay = isOnScreenLayer;
            Send(active, "OnPointerPress");
        }
        if (!press) overlay = false;
        released = press && !wasPressed;
        pressed = wasPressed = press;
    }

    Node FindHovered()
    {
        receiver = null;
        isOnScreenLayer = false;
        if (ScreenManager.main.Exists())
        {
            ScreenManager.main.UpdateElements();
            if (ScreenManager.main.Raycast(position, out ScreenHit screenHit))
            {
                receiver = screenHit.receiver;
                depth = -1;
                isOnScreenLayer = true;
                return screenHit.trigger;
            }
        }
        // Without a hit, depth keeps its last value, which GetWorldPoint goes on using.
        if (Camera.Main is not { } camera || !Physics.Raycast(camera.GetViewportRay(position), out var hit, mask: Pointer.mask)) return null;
        depth = camera.WorldToViewport(hit.Point).Z;
        return hit.Node;
    }

    void UpdateHover(Node newHover)
    {
        // A destroyed node becomes null here, so it gets no exit message.
        var previousHover = hover.OrNull();
        hover = newHover;
        if (newHover != null && newHover == previousHover)
        {
            Send(newHover, "OnPointerOver");
            return;
        }
        if (previousHover != null) Send(previousHover, "OnPointerExit");
        if (newHover != null) Send(newHover, "OnPointerEnter");
    }

    void Release()
    {
        // UpdateHover has already run, so the release counts as a click only over the node where
        // the press began. The local copy keeps that node even if a handler calls Cancel.
        var pressedNode = active;
        Send(pressedNode, "OnPointerRelease");
        if (pressedNode == hover) Send(pressedNode, "OnPointerReleaseAsButton");
        active = null;
    }

    public Vector3 GetWorldPoint(Camera cam = null) => (cam.OrNull() ?? Camera.Main)?.ViewportToWorld(new Vector3(position, depth)) ?? default;
}
