namespace Clv;

/// <summary>Who is here for a while hands over to the other one, and the view goes across to him meanwhile.</summary>
public abstract class MuseumParkingSwitchZone : VexelBehavior
{
    /// <summary>Whom one plays. Both zones share it.</summary>
    public static bool isDuvo;
    /// <summary>The same, for what people say and offer.</summary>
    const string AsDuvo = "temp:plays-duvo";

    public CharacterManager ravida, duvo;
    public MuseumParkingDuvoPlay duvoPlay;
    /// <summary>The point that the view keeps in the picture.</summary>
    public Node cameraActor;
    public Node ravidaTruckPosition;
    public float timeoutBeforeSwitch = 1;
    public bool hasPlayer;
    public float timer;
    /// <summary>A change takes some seconds, and only one is made at a time.</summary>
    static bool changing;

    protected abstract CharacterManager Player { get; }
    protected abstract CharacterManager Other { get; }

    /// <summary>Nobody is exchanged in the middle of a sentence.</summary>
    protected static bool Busy => changing || Actor.current.Exists() || DialogManager.main.OrNull() is { dialogRunning: true };

    /// <summary>Whoever was played when the scene was left: it begins with Ravida.</summary>
    protected override void Create() => isDuvo = changing = false;

    void OnTriggerEnter(Collider other)
    {
        if (other.node == Player.node) hasPlayer = true;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node == Player.node) hasPlayer = false;
    }

    protected void Look() =>
        cameraActor.Position = Vector3.Lerp(Player.node.Position, Other.node.Position, Math.Clamp(timer / timeoutBeforeSwitch, 0, 1));

    protected void HandOver(IEnumerator<Wait> change)
    {
        timer = 0;
        cameraActor.SetParent(Other.node);
        cameraActor.LocalPosition = default;
        StartCoroutine(Change(change));
    }

    static IEnumerator<Wait> Change(IEnumerator<Wait> change)
    {
        changing = true;
        while (change.MoveNext()) yield return change.Current;
        changing = false;
    }

    protected static void Play(CharacterManager who, CharacterManager other)
    {
        Marker.main.follower = who.agent;
        who.node.tag = "Player";
        other.node.tag = "Untagged";
        GameStateManager.SetGameVar(AsDuvo, isDuvo ? "true" : "false");
    }

    protected static void Announce()
    {
        ActorManager.main.Refresh();
        EventManager.TriggerEvent("switch-player");
    }
}
