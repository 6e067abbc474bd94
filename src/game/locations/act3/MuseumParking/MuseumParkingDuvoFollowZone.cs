namespace Clv;

/// <summary>The area around the visitors and the band. While Ravida is in it, Duvo stays close to him, unless Duvo is the player character.</summary>
public class MuseumParkingDuvoFollowZone : VexelBehavior
{
    public CharacterManager ravida, duvo;
    public MuseumParkingDuvoPlay duvoPlay;
    public CharacterFollower duvoFollow;
    bool isRavidaInside;

    protected override void Create()
    {
        duvoPlay = duvo.node.Get<MuseumParkingDuvoPlay>();
        duvoFollow = duvo.node.Get<CharacterFollower>();
    }

    protected override void Start() => EventManager.AddEventListener("switch-player", SelectBehaviour);

    void OnTriggerEnter(Collider other) => SetRavidaInside(other, true);
    void OnTriggerExit(Collider other) => SetRavidaInside(other, false);

    void SetRavidaInside(Collider other, bool isEntering)
    {
        if (other.node != ravida.node) return;
        isRavidaInside = isEntering;
        SelectBehaviour();
    }

    void SelectBehaviour()
    {
        bool isNpc = !MuseumParkingSwitchZone.IsPlayingDuvo;
        duvoPlay.enabled = isNpc && !isRavidaInside;
        duvoFollow.enabled = isNpc && isRavidaInside;
    }
}
