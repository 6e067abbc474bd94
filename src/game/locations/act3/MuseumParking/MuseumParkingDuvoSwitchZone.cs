namespace Clv;

/// <summary>Out on the water, where Ravida stands still and somebody else does not.</summary>
public class MuseumParkingDuvoSwitchZone : MuseumParkingSwitchZone
{
    const float Afterwards = 4, Strolling = 3;

    public MuseumParkingDuvoSwitchZone() => timeoutBeforeSwitch = 5;

    protected override CharacterManager Player => ravida;
    protected override CharacterManager Other => duvo;

    protected override void Update()
    {
        if (isDuvo || Busy) return;
        timer = Motion.Towards(timer, Stands ? timeoutBeforeSwitch : 0, Clock.Delta);
        Look();
        if (timer >= timeoutBeforeSwitch) HandOver(SwitchToDuvo());
    }

    IEnumerator<Wait> SwitchToDuvo()
    {
        isDuvo = true;
        duvoPlay.enabled = false;
        ravida.ClearMove();
        Play(duvo, ravida);
        yield return Wait.Seconds(Afterwards);
        ravida.platform.maxSpeed = Strolling;
        ravida.platform.runThreshold = float.PositiveInfinity;
        ravida.MoveTo(ravidaTruckPosition);
        Announce();
    }
}
