namespace Clv;

/// <summary>Tells another node what its own volume feels, under a longer name.</summary>
public class ColliderProxy : VexelBehavior
{
    public Node parent;
    /// <summary>Tells several volumes of one parent apart.</summary>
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
