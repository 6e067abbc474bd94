namespace Clv;

/// <summary>A leg gives way, and later he lies there as he is found.</summary>
public class StorageRavida : VexelBehavior
{
    /// <summary>Above the limp.</summary>
    const int Layer = 22;

    protected override void Start()
    {
        EventManager.AddEventListener("ravida-collapses", () => Play("RavidaFalls"));
        EventManager.AddEventListener("end-flashback", () =>
        {
            // A look around would lift his head off the floor.
            Get<CharacterPointOfInterest>().disabled = true;
            Play("RavidaLies");
        });
    }

    void Play(string clip)
    {
        myAnimation.GetRequiredClip(clip).layer = Layer;
        myAnimation.Play(clip);
    }
}
