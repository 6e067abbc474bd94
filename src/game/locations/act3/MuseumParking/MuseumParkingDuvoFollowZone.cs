namespace Clv;

/// <summary>The area around the visitors. While Ravida is there, Duvo stays close to him, unless Duvo is the player character.</summary>
public class MuseumParkingDuvoFollowZone : VexelBehavior
{
    public CharacterManager ravida, duvo;
    public MuseumParkingDuvoPlay duvoPlay;
    public CharacterFollower duvoFollow;
    bool ravidaIsHere;

    protected override void Create()
    {
        duvoPlay = duvo.node.Get<MuseumParkingDuvoPlay>();
        duvoFollow = duvo.node.Get<CharacterFollower>();
    }

    protected override void Start() => EventManager.AddEventListener("switch-player", SelectBehaviour);

    void OnTriggerEnter(Collider other) => SetRavidaIsHere(other, true);
    void OnTriggerExit(Collider other) => SetRavidaIsHere(other, false);

    void SetRavidaIsHere(Collider other, bool isEntering)
    {
        if (other.node != ravida.node) return;
        ravidaIsHere = isEntering;
        SelectBehaviour();
    }

    void SelectBehaviour()
    {
        bool isNotPlayed = !MuseumParkingSwitchZone.isDuvo;
        duvoPlay.enabled = isNotPlayed && !ravidaIsHere;
        duvoFollow.enabled = isNotPlayed && ravidaIsHere;
    }
}
