/*
 * Layers story-dependent adjustments over a base table of selection priorities. Start loads the
 * table from a text asset, then shifts pairs of actors according to saved progress; later, story
 * events raise further actors while the scene runs.
 */
namespace Clv;

/// <summary>Gives the highest gamepad priority to the actors that continue the story.</summary>
public class HotmkActionPriority : VexelBehavior
{
    public TextAsset initialPriorities;

    protected override void Start()
    {
        EventManager.AddEventListener("met-donald", PrioritizeZaveriGlitch);
        EventManager.AddEventListener("talked-to-donald-about-hard-winter", PrioritizeZaveriFull);
        EventManager.AddEventListener("unlock-gate", PrioritizeFarside);
        // Comes before the relative adjustments, so that they act on the loaded table.
        Selectable.Prioritize(initialPriorities.Text, 1, 1);
        if (IsMet("zaveri-played-glitch"))
        {
            Selectable.PrioritizeRelative("ActorToDonald", "ActorDonald", -0.1f);
            Selectable.PrioritizeRelative("ActorToZaveri", "ActorZaveri", -0.1f);
        }
        if (!IsMet("zaveri-played-full")) return;
        // Both branches use the same 0.1 and only swap the actors, so the saved chase partner
        // decides which one is placed relative to the other.
        if (IsMet("zaveri-chased-with=zari")) Selectable.PrioritizeRelative("ActorZariAfterZaveriFull", "ActorDonaldAfterZaveriFull", 0.1f);
        else Selectable.PrioritizeRelative("ActorDonaldAfterZaveriFull", "ActorZariAfterZaveriFull", 0.1f);
    }

    public void PrioritizeZaveriGlitch() => PrioritizeHighest("ActorToZaveri", "ActorZaveri.UseGlitch");
    public void PrioritizeZaveriFull() => PrioritizeHighest("ActorToZaveri", "ActorZaveri.UseFull");

    public void PrioritizeFarside()
    {
        PrioritizeHighest("ActorToGate");
        Selectable.PrioritizeRelative("ActorToFarside", "ActorLantern", -1);
    }

    static void PrioritizeHighest(params string[] actors)
    {
        foreach (string actor in actors) Selectable.PrioritizeHighest(actor, 1);
    }
}
