namespace Clv;

/// <summary>Where it came down. It is still warm, and people have found a use for that.</summary>
[Order(50)]
public class MeteorCrater : VexelBehavior
{
    public CharacterManager ravida;
    public Node ravidaInitialPosition;

    protected override void Start()
    {
        ravida.agent.destination = ravidaInitialPosition.Position;
        // He goes where the marker is.
        Marker.main.OrNull()?.Drop(ravidaInitialPosition.Position, true);
        GameStateManager.SetGameVar("overworld-saw-crater", "true", true);
        Subtitler.main.LocAndShowCaptionAfterDelay(2, "[embers crackling]", "Captions.json|39");
    }
}
