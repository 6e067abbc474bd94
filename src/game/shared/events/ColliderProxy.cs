namespace Clv;

/// <summary>Forwards the collider and pointer messages of its node to another node, with a suffix added to their names.</summary>
public class ColliderProxy : VexelBehavior
{
    public Node parent;
    /// <summary>Distinguishes several volumes of the same parent.</summary>
    public string messageSuffix = "";

    void OnTriggerEnter(Collider other) => Tell(nameof(OnTriggerEnter), other);
    void OnTriggerStay(Collider other) => Tell(nameof(OnTriggerStay), other);
    void OnTriggerExit(Collider other) => Tell(nameof(OnTriggerExit), other);
    void OnPointerEnter() => Tell(nameof(OnPointerEnter));
    void OnPointerExit() => Tell(nameof(OnPointerExit));
    void OnPointerOver() => Tell(nameof(OnPointerOver));
    void OnPointerDrag() => Tell(nameof(OnPointerDrag));
    void OnPointerPress() => Tell(nameof(OnPointerPress));
    void OnPointerRelease() => Tell(nameof(OnPointerRelease));
    void OnPointerReleaseAsButton() => Tell(nameof(OnPointerReleaseAsButton));
    void OnTap() => Tell(nameof(OnTap));

    void Tell(string message, Collider other = null) => parent.Send(message + messageSuffix, other);
}
