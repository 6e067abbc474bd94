namespace Clv;

/// <summary>Lets Ravida listen to a recorded story in the cabin. The sounds of the hall fade out meanwhile.</summary>
public class MuseumRavidaCabinInteraction : VexelBehavior
{
    const string Inside = "cabin-interior", Hall = "downstairs";
    const float InSeconds = 20, OutSeconds = 3;

    public CharacterManager ravida, raverav, dog;
    public Node insideCabinPosition, outsideCabinPosition;
    public Sound floraStoryAudio;

    /// <summary>Lets Ravida sit down. Null if he cannot: then he stands.</summary>
    CharacterSitMovement guest;
    bool over;
    Coroutine listening;

    protected override void Start()
    {
        guest = ravida.Get<CharacterSitMovement>();
        EventManager.AddEventListener("ravida-enters-cabin", Enter);
        EventManager.AddEventListener("ravida-exits-cabin", () => Fade(Inside, Hall, OutSeconds));
        EventManager.AddEventListener("end-flora-conversation", () => StartCoroutine(Leave()));
        var story = AudioManager.PlayClip(floraStoryAudio, true, 0.2f);
        story.tags.Add(Inside);
        story.Volume = 0;
    }

    void Enter()
    {
        raverav.ClearFollow();
        dog.ClearFollow();
        over = false;
        if (guest.Exists()) listening = StartCoroutine(guest.SitUntil(insideCabinPosition, () => over));
        else ravida.MoveTo(insideCabinPosition);
        Fade(Hall, Inside, InSeconds);
    }

    static void Fade(string from, string to, float seconds)
    {
        AudioManager.FadeOutTag(from, seconds);
        AudioManager.FadeInTag(to, seconds);
    }

    IEnumerator<Wait> Leave()
    {
        EventManager.TriggerEvent("disable-input");
        Marker.main.Lock();
        over = true;
        if (listening != null) yield return listening;
        yield return StartCoroutine(ravida.MoveToAndWait(outsideCabinPosition));
        EventManager.TriggerEvent("enable-input");
        Marker.main.Unlock();
        raverav.Follow(ravida);
        dog.Follow(ravida);
    }
}
