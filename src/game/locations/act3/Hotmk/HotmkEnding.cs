namespace Clv;

/// <summary>The last conversation by the fire. The characters turn their heads to the current speaker, each after a random delay.</summary>
public class HotmkEnding : VexelBehavior
{
    /// <summary>Speed at which heads turn during the conversation, and otherwise.</summary>
    const float Calm = 2, Usual = 6;

    public Node poiZari, poiDonald, poiMiddle, poiFloor;
    public CharacterPointOfInterest donald, zari;
    public CharacterManager[] party = [];
    public CharacterManager ravida, raverav;
    /// <summary>Delayed looks of each character. A new one replaces the previous one.</summary>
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
            // After several looks in a row, ClearLook restores the one before, and not the automatic look.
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
