/*
 * Reacts to pairs of enter and exit events. For the greenhouse and the trailer, Ravida goes in
 * while raverav and the dog stop following him; for the houseboat, raverav goes in alone and the
 * dog's following is left untouched. The exits are coroutines that walk the character out for a
 * fixed time and then restore the following.
 */
namespace Clv;

/// <summary>Lets one character enter a house while the others wait outside, and makes the companions follow again afterwards.</summary>
public class MuseumEnterDwellings : VexelBehavior
{
    const float ExitDuration = 3;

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

    void Enter(Node destination)
    {
        raverav.ClearFollow();
        dog.ClearFollow();
        ravida.MoveTo(destination);
    }

    IEnumerator<Wait> Exit(Node destination)
    {
        EventManager.TriggerEvent("disable-input");
        ravida.MoveTo(destination);
        yield return new PausableWaitForSeconds(ExitDuration);
        EventManager.TriggerEvent("enable-input");
        // The wait is a fixed 3 seconds and does not check for arrival, so a walk that is still
        // under way is ended here before the others follow.
        ravida.ClearMove();
        raverav.Follow(ravida);
        dog.Follow(ravida);
    }

    /// <summary>
    /// Input stays enabled, unlike in Exit, because Ravida is not the one being moved.
    /// </summary>
    IEnumerator<Wait> ExitHouseboat()
    {
        raverav.MoveTo(houseboatExitDestination);
        yield return new PausableWaitForSeconds(ExitDuration);
        raverav.ClearMove();
        raverav.Follow(ravida);
    }
}
