namespace Clv;

/// <summary>A leg gives way, and later he lies there as he is found.</summary>
public class StorageRavida : VexelBehavior
{
    /// <summary>Above the limp.</summary>
    const int Layer = 22;

    protected override void Start()
    {
        EventManager.AddEventListener("ravida-collapses", () => Play("RavidaFalls"));
        EventManager.AddEventListener("end-flashback", () => Play("RavidaLies"));
    }

    void Play(string clip)
    {
        myAnimation.Need(clip).layer = Layer;
        myAnimation.Play(clip);
    }
}
