namespace Clv;

/// <summary>Raverav searches the boxes while Ravida reads the logbook, and then follows him again.</summary>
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
