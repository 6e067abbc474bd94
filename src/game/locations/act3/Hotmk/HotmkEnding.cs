namespace Clv;

/// <summary>The closing talk by the fire. Whoever speaks is looked at, and heads turn one by one.</summary>
public class HotmkEnding : VexelBehavior
{
    /// <summary>How fast heads turn during the talk, and at all other times.</summary>
    const float Calm = 2, Usual = 6;

    public Node poiZari, poiDonald, poiMiddle, poiFloor;
    public CharacterPointOfInterest donald, zari;
    public CharacterManager[] party = [];
    public CharacterManager ravida, raverav;
    /// <summary>Who is about to turn his head; a newer reason takes the place of an older one.</summary>
    readonly Dictionary<CharacterManager, Coroutine> looks = [];

    protected override void Start()
    {
        EventManager.AddEventListener("hotmk-ending-started", HotmkEndingStarted);
        EventManager.AddEventListener("hotmk-ending-ended", HotmkEndingEnded);
        EventManager.AddEventListener("nobody-speaking", NobodySpeaking);
        EventManager.AddEventListener("donald-speaking", DonaldSpeaking);
        EventManager.AddEventListener("zari-speaking", ZariSpeaking);
        EventManager.AddEventListener("party-speaking", PartySpeaking);
        EventManager.AddEventListener("ravida-looks-floor", RavidaLooksFloor);
        EventManager.AddEventListener("raverav-looks-ravida", RaveravLooksRavida);
    }

    public void HotmkEndingStarted()
    {
        foreach (var guest in party) guest.poi.speed = Calm;
    }

    public void HotmkEndingEnded()
    {
        foreach (var look in looks.Values) look.Stop();
        foreach (var guest in party)
        {
            guest.poi.speed = Usual;
            guest.ClearLook();
            // Several looks have been asked for, and all but the first remember the one before.
            guest.poi.GoAutomaticPoi();
        }
    }

    public void NobodySpeaking() => Everybody(null, null, null);
    public void DonaldSpeaking() => Everybody(poiMiddle, poiDonald, poiDonald);
    public void ZariSpeaking() => Everybody(poiZari, poiMiddle, poiZari);
    public void PartySpeaking() => Everybody(poiMiddle, poiMiddle, poiMiddle);
    public void RavidaLooksFloor() => Look(ravida, poiFloor);
    public void RaveravLooksRavida() => Look(raverav, ravida.focus);

    void Everybody(Node donaldLooks, Node zariLooks, Node guestsLook)
    {
        donald.poi = donaldLooks;
        zari.poi = zariLooks;
        foreach (var guest in party) Look(guest, guestsLook);
    }

    void Look(CharacterManager guest, Node at)
    {
        if (looks.TryGetValue(guest, out var last)) last.Stop();
        looks[guest] = StartCoroutine(LookDelayed(guest, at));
    }

    public IEnumerator<Wait> LookDelayed(CharacterManager cm, Node t)
    {
        yield return new PausableWaitForSeconds(SharedRandom.Range(0f, 1f));
        cm.LookAt(t);
    }
}
