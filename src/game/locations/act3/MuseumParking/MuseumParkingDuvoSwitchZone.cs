namespace Clv;

/// <summary>Out on the water, where the light from the door stops: whoever waits there for a while is Duvo.</summary>
public class MuseumParkingDuvoSwitchZone : MuseumParkingSwitchZone
{
    const float Afterwards = 4, Strolling = 3;

    public MuseumParkingDuvoSwitchZone() => timeoutBeforeSwitch = 5;

    protected override CharacterManager Player => ravida;
    protected override CharacterManager Other => duvo;

    protected override void Update()
    {
        if (isDuvo || Busy) return;
        timer = Motion.MoveTowards(timer, hasPlayer ? timeoutBeforeSwitch : 0, Clock.Delta);
        Look();
        if (timer >= timeoutBeforeSwitch) HandOver(SwitchToDuvo());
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
