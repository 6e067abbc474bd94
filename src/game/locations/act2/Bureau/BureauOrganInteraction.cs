namespace Clv;

/// <summary>Lets the player look at the organ from the balcony, and return. Other characters in the volume are ignored.</summary>
public class BureauOrganInteraction : VexelBehavior
{
    const string CameraName = "Organ";
    const float BlendDuration = 5, ArrivalDelay = 6;

    /// <summary>Actors that are available on the balcony.</summary>
    public Actor[] organActors = [];
    /// <summary>Actors that are available while the player looks at the organ.</summary>
    public Actor[] balconyActors = [];

    protected override void Start()
    {
        Suppress(organActors, true);
        Suppress(balconyActors, true);
        EventManager.AddEventListener("observe-organ", () => StartCoroutine(Observe()));
        EventManager.AddEventListener("return-to-balcony", () => StartCoroutine(Return()));
    }

    static void Suppress(Actor[] actors, bool suppressed)
    {
        foreach (var actor in actors) actor.suppress = suppressed;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player") Suppress(organActors, false);
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag != "Player") return;
        Suppress(organActors, true);
        Suppress(balconyActors, true);
    }

    IEnumerator<Wait> Observe()
    {
        Actor.suppressAll = true;
        Marker.main.Lock();
        Suppress(organActors, true);
        CameraRig.main.Blend(CameraName, 1, BlendDuration);
        yield return Wait.Seconds(ArrivalDelay);
        Suppress(balconyActors, false);
        EventManager.TriggerEvent("viewing-organ");
    }

    IEnumerator<Wait> Return()
    {
        Actor.suppressAll = false;
        Suppress(balconyActors, true);
        CameraRig.main.Blend(CameraName, 0, BlendDuration);
        yield return Wait.Seconds(ArrivalDelay);
        Suppress(organActors, false);
        Marker.main.Unlock(false);
        Trophies.AwardTrophy(Trophies.TrophyType.ORGAN_PERFORMANCE);
    }
}
