namespace Clv;

/// <summary>Keeps a resting pointer on the bridge while the camera moves.</summary>
public class DavivurMineRemainsBridge : VexelBehavior
{
    public bool havePointer;
    public Vector2 lastPosition;

    Vector2 Seen => Camera.Main.WorldToViewport(node.Position) is var place ? new Vector2(place.X, place.Y) : default;

    void OnPointerEnter()
    {
        havePointer = true;
        lastPosition = Seen;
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
        var now = Seen;
        Pointer.position += now - lastPosition;
        lastPosition = now;
    }
}
