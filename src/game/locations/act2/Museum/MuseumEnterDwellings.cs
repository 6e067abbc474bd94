namespace Clv;

/// <summary>Lets one character enter a house while the others wait outside, and makes them follow again afterwards.</summary>
public class MuseumEnterDwellings : VexelBehavior
{
    const float OutSeconds = 3;

    public CharacterManager ravida, raverav, dog;
    public Node greenhouseEnterDestination, greenhouseExitDestination, houseboatEnterDestination, houseboatExitDestination, trailerEnterDestination, trailerExitDestination;

    protected override void Start()
    {
        EventManager.AddEventListener("enter-greenhouse", () => Enter(greenhouseEnterDestination));
        EventManager.AddEventListener("exit-greenhouse", () => StartCoroutine(Exit(greenhouseExitDestination)));
        EventManager.AddEventListener("enter-trailer", () => Enter(trailerEnterDestination));
        EventManager.AddEventListener("exit-trailer", () => StartCoroutine(Exit(trailerExitDestination)));
        EventManager.AddEventListener("enter-houseboat", () =>
        {
            raverav.ClearFollow();
            raverav.MoveTo(houseboatEnterDestination);
        });
        EventManager.AddEventListener("exit-houseboat", () => StartCoroutine(ExitHouseboat()));
    }

    void Enter(Node place)
    {
        raverav.ClearFollow();
        dog.ClearFollow();
        ravida.MoveTo(place);
    }

    IEnumerator<Wait> Exit(Node place)
    {
        EventManager.TriggerEvent("disable-input");
        ravida.MoveTo(place);
        yield return new PausableWaitForSeconds(OutSeconds);
        EventManager.TriggerEvent("enable-input");
        ravida.ClearMove();
        raverav.Follow(ravida);
        dog.Follow(ravida);
    }

    IEnumerator<Wait> ExitHouseboat()
    {
        raverav.MoveTo(houseboatExitDestination);
        yield return new PausableWaitForSeconds(OutSeconds);
        raverav.ClearMove();
        raverav.Follow(ravida);
    }
}
