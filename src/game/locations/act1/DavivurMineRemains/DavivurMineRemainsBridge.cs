/*
 * Pointer events start and end the hold, and while it lasts, Update shifts the pointer by as much
 * as the bridge has moved in the viewport since the previous frame.
 */
namespace Clv;

/// <summary>Keeps a resting pointer on the bridge while the camera moves.</summary>
public class DavivurMineRemainsBridge : VexelBehavior
{
    public bool havePointer;
    public Vector2 lastPosition;

    Vector2 ViewportPosition => Camera.Main.WorldToViewport(node.Position) is var viewportPoint ? new Vector2(viewportPoint.X, viewportPoint.Y) : default;

    void OnPointerEnter()
    {
        havePointer = true;
        // A fresh start value is needed here, or the first Update would add the movement since the
        // last hold.
        lastPosition = ViewportPosition;
    }

    void OnPointerExit() => havePointer = false;

    void OnPointerPress()
    {
        if (Pointer.discrete) OnPointerEnter();
    }

    void OnPointerRelease()
    {
        if (Pointer.discrete) havePointer = false;
    }

    protected override void Update()
    {
        if (!havePointer) return;
        var currentPosition = ViewportPosition;
        // Adding the difference keeps the player's own pointer movement: a bridge that goes from
        // 0.50 to 0.52 adds 0.02.
        Pointer.position += currentPosition - lastPosition;
        lastPosition = currentPosition;
    }
}
