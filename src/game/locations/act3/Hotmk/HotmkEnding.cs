namespace Clv;

/// <summary>The conversation by the fire after the complete simulation. The characters turn their heads to the current speaker, the visitors after random delays.</summary>
public class HotmkEnding : VexelBehavior
{
    /// <summary>Values of <see cref="CharacterPointOfInterest.speed"/> during the conversation, and otherwise.</summary>
    const float ConversationTurnSpeed = 2, DefaultTurnSpeed = 6;

    public Node poiZari, poiDonald, poiMiddle, poiFloor;
    public CharacterPointOfInterest donald, zari;
    public CharacterManager[] party = [];
    public CharacterManager ravida, raverav;
    /// <summary>Delayed looks of each character. A new one replaces the previous one.</summary>
    readonly Dictionary<CharacterManager, Coroutine> pendingLooks = [];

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
        foreach (var member in party) member.poi.speed = ConversationTurnSpeed;
    }

    public void HotmkEndingEnded()
    {
        foreach (var look in pendingLooks.Values) look.Stop();
        foreach (var member in party)
        {
            member.poi.speed = DefaultTurnSpeed;
            member.ClearLook();
            // After several looks in a row, ClearLook does not restore the automatic look.
            member.poi.GoAutomaticPoi();
        }
    }

    public void NobodySpeaking() => SetLookTargets(null, null, null);
    public void DonaldSpeaking() => SetLookTargets(poiMiddle, poiDonald, poiDonald);
    public void ZariSpeaking() => SetLookTargets(poiZari, poiMiddle, poiZari);
    public void PartySpeaking() => SetLookTargets(poiMiddle, poiMiddle, poiMiddle);
    public void RavidaLooksFloor() => ScheduleLook(ravida, poiFloor);
    public void RaveravLooksRavida() => ScheduleLook(raverav, ravida.focus);

    void SetLookTargets(Node donaldTarget, Node zariTarget, Node partyTarget)
    {
        donald.poi = donaldTarget;
        zari.poi = zariTarget;
        foreach (var member in party) ScheduleLook(member, partyTarget);
    }

    void ScheduleLook(CharacterManager member, Node target)
    {
        if (pendingLooks.TryGetValue(member, out var previousLook)) previousLook.Stop();
        pendingLooks[member] = StartCoroutine(LookDelayed(member, target));
    }

    public IEnumerator<Wait> LookDelayed(CharacterManager cm, Node t)
    {
        yield return new PausableWaitForSeconds(SharedRandom.Range(0f, 1f));
        cm.LookAt(t);
    }
}
