/*
 * Runs a visit to the cabin from three events. Enter seats Ravida, or makes him walk in, and fades
 * from the hall to the story; the exit event fades back. The end of the conversation starts Leave,
 * which ends the sitting through isVisitOver, walks him out and then returns control.
 */
namespace Clv;

/// <summary>Lets Ravida listen to a recorded story in the cabin. The sounds of the hall fade out meanwhile.</summary>
public class MuseumRavidaCabinInteraction : VexelBehavior
{
    const string InsideTag = "cabin-interior", HallTag = "downstairs";
    const float EnterFadeDuration = 20, ExitFadeDuration = 3;

    public CharacterManager ravida, raverav, dog;
    public Node insideCabinPosition, outsideCabinPosition;
    public Sound floraStoryAudio;

    /// <summary>Lets Ravida sit down. Null if he cannot: then he stands.</summary>
    CharacterSitMovement sitMovement;
    bool isVisitOver;
    Coroutine sitCoroutine;

    protected override void Start()
    {
        sitMovement = ravida.Get<CharacterSitMovement>();
        EventManager.AddEventListener("ravida-enters-cabin", Enter);
        EventManager.AddEventListener("ravida-exits-cabin", () => CrossFade(InsideTag, HallTag, ExitFadeDuration));
        EventManager.AddEventListener("end-flora-conversation", () => StartCoroutine(Leave()));
        // The story already runs silently from the start, so Enter has to do no more than fade its
        // tag in.
        var story = AudioManager.PlayClip(floraStoryAudio, true, 0.2f);
        story.tags.Add(InsideTag);
        story.Volume = 0;
    }

    void Enter()
    {
        raverav.ClearFollow();
        dog.ClearFollow();
        // Reset before sitting down, or the value left by an earlier Leave would end the next
        // visit at once.
        isVisitOver = false;
        if (sitMovement.Exists()) sitCoroutine = StartCoroutine(sitMovement.SitUntil(insideCabinPosition, () => isVisitOver));
        else ravida.MoveTo(insideCabinPosition);
        CrossFade(HallTag, InsideTag, EnterFadeDuration);
    }

    static void CrossFade(string fromTag, string toTag, float fadeDuration)
    {
        AudioManager.FadeOutTag(fromTag, fadeDuration);
        AudioManager.FadeInTag(toTag, fadeDuration);
    }

    IEnumerator<Wait> Leave()
    {
        EventManager.TriggerEvent("disable-input");
        Marker.main.Lock();
        isVisitOver = true;
        // Lets the sitting finish before the walk out begins. Null if Ravida was standing.
        if (sitCoroutine != null) yield return sitCoroutine;
        yield return StartCoroutine(ravida.MoveToAndWait(outsideCabinPosition));
        EventManager.TriggerEvent("enable-input");
        Marker.main.Unlock();
        raverav.Follow(ravida);
        dog.Follow(ravida);
    }
}
