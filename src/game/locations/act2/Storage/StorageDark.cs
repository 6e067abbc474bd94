namespace Clv;

/// <summary>Hides the characters in the dark. In other scenes they always remain a little visible.</summary>
public class StorageDark : VexelBehavior
{
    protected override void Start()
    {
        EventManager.AddEventListener("lights-off", () => Show(false));
        EventManager.AddEventListener("lights-on", () => Show(true));
    }

    static void Show(bool people)
    {
        foreach (var skin in Stage.All<SkinnedMesh>(true)) skin.enabled = people;
    }
}
