namespace Clv;

/// <summary>Out on the water, where Ravida stands still and somebody else does not.</summary>
public class MuseumParkingDuvoSwitchZone : MuseumParkingSwitchZone
{
    const float Afterwards = 4, Strolling = 3;

    /// <summary>Who doesn't know yet what happens to whoever stands still is told first, and may walk on.</summary>
    public TextAsset explanation;
    public string explained = "";

    public MuseumParkingDuvoSwitchZone() => timeoutBeforeSwitch = 5;

    protected override CharacterManager Player => ravida;
    protected override CharacterManager Other => duvo;

    protected override void Update()
    {
        if (isDuvo || Busy) return;
        timer = Motion.Towards(timer, Stands ? timeoutBeforeSwitch : 0, Clock.Delta);
        Look();
        if (timer >= timeoutBeforeSwitch / 2 && !GameStateManager.CheckCondition(explained)) Run(Change(Explain()));
        else if (timer >= timeoutBeforeSwitch) HandOver(SwitchToDuvo());
    }

    IEnumerator<Wait> Explain()
    {
        Marker.main.Lock();
        yield return Run(Talks.Say(explanation));
        Marker.main.Unlock();
        timer = 0;
    }

    IEnumerator<Wait> SwitchToDuvo()
    {
        isDuvo = true;
        duvoPlay.enabled = false;
        ravida.ClearMove();
        // His play may have been at rest.
        duvo.platform.mobility = 1;
        Play(duvo, ravida);
        yield return Wait.Seconds(Afterwards);
        ravida.platform.maxSpeed = Strolling;
        ravida.platform.runThreshold = float.PositiveInfinity;
        ravida.MoveTo(ravidaTruckPosition);
        Announce();
    }
}
