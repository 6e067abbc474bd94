namespace Clv;

/// <summary>Plays the clips of Ravida's collapse.</summary>
public class StorageRavida : VexelBehavior
{
    /// <summary>Above the layers of his limp.</summary>
    const int ClipLayer = 22;

    protected override void Start()
    {
        EventManager.AddEventListener("ravida-collapses", () => Play("RavidaFalls"));
        EventManager.AddEventListener("end-flashback", () =>
        {
            // Looking at something would lift his head off the floor.
            Get<CharacterPointOfInterest>().disabled = true;
            Play("RavidaLies");
        });
    }

    void Play(string clip)
    {
        myAnimation.GetRequiredClip(clip).Layer = ClipLayer;
        myAnimation.Play(clip);
    }
}
