/*
 * Reports the section that the truck is in, by title to OverworldLabel and by event to
 * OverworldSounds.
 */
namespace Clv;

/// <summary>A section of a road, with its name and its background sound.</summary>
public class OverworldRoadTitleTrigger : VexelBehavior
{
    public string roadName = "", roadNameTid = "";
    public OverworldBackgroundSound backgroundSound = OverworldBackgroundSound.CountryRoad;

    StringToLocalize title;

    protected override void Create()
    {
        // A node called "Collider_Old_Mill_Road" gets the title "Old Mill Road".
        if (string.IsNullOrEmpty(roadName)) roadName = name.Replace("Collider_", "").Replace('_', ' ');
        title = new StringToLocalize(roadName, roadNameTid);
    }

    /// <summary>
    /// The repeated push matters when the scene starts: the label shows no title until it is ready,
    /// and a later call then sets it.
    /// </summary>
    void OnTriggerStay(Collider other)
    {
        if (other.node.tag != "Player") return;
        OverworldLabel.main.PushTitle(title);
        EventManager.TriggerEvent(backgroundSound == OverworldBackgroundSound.CountryRoad ? "overworld-country-road" : "overworld-busy-highway");
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player") OverworldLabel.main.PopTitle(title);
    }
}
