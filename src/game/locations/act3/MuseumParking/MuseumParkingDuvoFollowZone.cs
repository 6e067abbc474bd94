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

    protected override void Start() => EventManager.AddEventListener("switch-player", Decide);

    void OnTriggerEnter(Collider other) => Notice(other, true);
    void OnTriggerExit(Collider other) => Notice(other, false);

    void Notice(Collider other, bool comes)
    {
        if (other.node != ravida.node) return;
        ravidaIsHere = comes;
        Decide();
    }

    void Decide()
    {
        bool free = !MuseumParkingSwitchZone.isDuvo;
        duvoPlay.enabled = free && !ravidaIsHere;
        duvoFollow.enabled = free && ravidaIsHere;
    }
}
