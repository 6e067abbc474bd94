namespace Clv;

/// <summary>Area between the museum and Flora. Ravida hands over to Duvo after some seconds here.</summary>
public class MuseumParkingDuvoSwitchZone : MuseumParkingSwitchZone
{
    /// <summary>Seconds until Ravida goes back to the truck.</summary>
    const float RavidaLeaveDelay = 4;
    /// <summary>Ravida's speed on the way to the truck, in metres per second.</summary>
    const float StrollSpeed = 3;

    public MuseumParkingDuvoSwitchZone() => timeoutBeforeSwitch = 5;

    protected override CharacterManager Player => ravida;
    protected override CharacterManager OtherCharacter => duvo;

    protected override void Update()
    {
        if (IsPlayingDuvo || IsSwitchBlocked) return;
        timer = Motion.MoveTowards(timer, hasPlayer ? timeoutBeforeSwitch : 0, Clock.Delta);
        MoveCameraActor();
        if (timer >= timeoutBeforeSwitch) BeginSwitch(SwitchToDuvo());
    }

    IEnumerator<Wait> SwitchToDuvo()
    {
        IsPlayingDuvo = true;
        duvoPlay.enabled = false;
        ravida.ClearMove();
        // Duvo may have been pausing, which sets his mobility to 0.
        duvo.platform.mobility = 1;
        SetPlayer(duvo, ravida);
        yield return Wait.Seconds(RavidaLeaveDelay);
        ravida.platform.maxSpeed = StrollSpeed;
        ravida.platform.runThreshold = float.PositiveInfinity;
        ravida.MoveTo(ravidaTruckPosition);
        AnnounceSwitch();
    }
}
