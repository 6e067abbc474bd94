/*
 * Counts up while Duvo, as the player character, stands in the area, then hands over through
 * BeginSwitch; leaving halts the timer without turning it back.
 */
namespace Clv;

/// <summary>Area around the truck. Duvo hands over to Ravida here, because only Ravida can drive on.</summary>
public class MuseumParkingRavidaSwitchZone : MuseumParkingSwitchZone
{
    protected override CharacterManager Player => duvo;
    protected override CharacterManager OtherCharacter => ravida;

    protected override void Update()
    {
        if (!IsPlayingDuvo || !hasPlayer || IsSwitchBlocked) return;
        timer = Motion.MoveTowards(timer, timeoutBeforeSwitch, Clock.Delta);
        MoveCameraActor();
        if (timer >= timeoutBeforeSwitch) BeginSwitch(SwitchToRavida());
    }

    IEnumerator<Wait> SwitchToRavida()
    {
        // Set before SetPlayer, which copies it into the game variable.
        IsPlayingDuvo = false;
        ravida.ClearMove();
        yield return Wait.Seconds(1);
        duvoPlay.enabled = true;
        SetPlayer(ravida, duvo);
        // Replaces the stroll speed and the infinite run threshold from SwitchToDuvo.
        ravida.platform.maxSpeed = 5;
        ravida.platform.runThreshold = 2;
        AnnounceSwitch();
    }
}
