namespace Clv;

/// <summary>Raverav goes through the boxes while somebody reads the logbook, and comes back to it.</summary>
public class BureauSearchingThroughRecords : VexelBehavior
{
    public CharacterManager raveravManager;
    public CharacterCompanion raveravCompanion;
    public Node lookingThroughBoxesPosition;

    protected override void Start()
    {
        EventManager.AddEventListener("raverav-walk-to-boxes", () =>
        {
            raveravCompanion.enabled = false;
            raveravManager.MoveTo(lookingThroughBoxesPosition);
        });
        EventManager.AddEventListener("raverav-return-to-logbook", () =>
        {
            raveravManager.ClearMove();
            raveravCompanion.enabled = true;
        });
    }
}
