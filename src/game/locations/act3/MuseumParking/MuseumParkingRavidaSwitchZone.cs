namespace Clv;

/// <summary>Area around the truck. Duvo hands over to Ravida here, because only Ravida can drive on.</summary>
public class MuseumParkingRavidaSwitchZone : MuseumParkingSwitchZone
{
    protected override CharacterManager Player => duvo;
    protected override CharacterManager Other => ravida;

    protected override void Update()
    {
        if (!isDuvo || !hasPlayer || Busy) return;
        timer = Motion.MoveTowards(timer, timeoutBeforeSwitch, Clock.Delta);
        Look();
        if (timer >= timeoutBeforeSwitch) HandOver(SwitchToRavida());
    }

    IEnumerator<Wait> SwitchToRavida()
    {
        isDuvo = false;
        ravida.ClearMove();
        yield return Wait.Seconds(1);
        duvoPlay.enabled = true;
        Play(ravida, duvo);
        ravida.platform.maxSpeed = 5;
        ravida.platform.runThreshold = 2;
        Announce();
    }
}
