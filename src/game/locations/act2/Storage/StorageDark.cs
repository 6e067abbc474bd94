/*
 * Disables the skinned meshes on lights-off and enables them on lights-on, searching the stage
 * each time, so characters added since are found too.
 */
namespace Clv;

/// <summary>Hides the characters in the dark.</summary>
public class StorageDark : VexelBehavior
{
    protected override void Start()
    {
        EventManager.AddEventListener("lights-off", () => SetCharactersVisible(false));
        EventManager.AddEventListener("lights-on", () => SetCharactersVisible(true));
    }

    static void SetCharactersVisible(bool visible)
    {
        foreach (var skin in Stage.FindAll<SkinnedMesh>(true)) skin.enabled = visible;
    }
}
