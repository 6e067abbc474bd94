namespace Clv;

/// <summary>Lets the player character walk up to the crater on arrival, and notes the visit.</summary>
[Order(50)]
public class MeteorCrater : VexelBehavior
{
    public CharacterManager ravida;
    public Node ravidaInitialPosition;

    protected override void Start()
    {
        ravida.agent.destination = ravidaInitialPosition.Position;
        // The player character follows the marker.
        Marker.main.OrNull()?.Drop(ravidaInitialPosition.Position, true);
        GameStateManager.SetGameVar("overworld-saw-crater", "true", true);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[embers crackling]", "Captions.json|39");
    }
}
