namespace Clv;

/// <summary>Forwards the collider and pointer messages of its node to another node, with a suffix added to their names.</summary>
public class ColliderProxy : VexelBehavior
{
    public Node parent;
    /// <summary>Distinguishes several volumes of the same parent.</summary>
    public string messageSuffix = "";

    void OnTriggerEnter(Collider other) => Forward(nameof(OnTriggerEnter), other);
    void OnTriggerStay(Collider other) => Forward(nameof(OnTriggerStay), other);
    void OnTriggerExit(Collider other) => Forward(nameof(OnTriggerExit), other);
    void OnPointerEnter() => Forward(nameof(OnPointerEnter));
    void OnPointerExit() => Forward(nameof(OnPointerExit));
    void OnPointerOver() => Forward(nameof(OnPointerOver));
    void OnPointerDrag() => Forward(nameof(OnPointerDrag));
    void OnPointerPress() => Forward(nameof(OnPointerPress));
    void OnPointerRelease() => Forward(nameof(OnPointerRelease));
    void OnPointerReleaseAsButton() => Forward(nameof(OnPointerReleaseAsButton));
    void OnTap() => Forward(nameof(OnTap));

    void Forward(string message, Collider other = null) => parent.Send(message + messageSuffix, other);
}
