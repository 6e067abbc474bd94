namespace Clv;

/// <summary>Makes another character the player character when the current one has stayed in this area for long enough. The camera moves across meanwhile.</summary>
public abstract class MuseumParkingSwitchZone : VexelBehavior
{
    /// <summary>Whether the player character is Duvo, not Ravida. Shared by both areas.</summary>
    public static bool IsPlayingDuvo;
    /// <summary>The same as <see cref="IsPlayingDuvo"/>, for conditions in content.</summary>
    const string PlaysDuvoVariable = "temp:plays-duvo";

    public CharacterManager ravida, duvo;
    public MuseumParkingDuvoPlay duvoPlay;
    /// <summary>The point that the camera keeps in view.</summary>
    public Node cameraActor;
    public Node ravidaTruckPosition;
    public float timeoutBeforeSwitch = 1;
    public bool hasPlayer;
    public float timer;
    /// <summary>A switch takes some seconds, and only one runs at a time.</summary>
    static bool isSwitching;

    protected abstract CharacterManager Player { get; }
    protected abstract CharacterManager OtherCharacter { get; }

    /// <summary>No switch during an action or a conversation.</summary>
    protected static bool IsSwitchBlocked => isSwitching || Actor.current.Exists() || DialogManager.main.OrNull() is { dialogRunning: true };

    /// <summary>The scene always starts with Ravida, also if Duvo was the player character on the last visit.</summary>
    protected override void Create() => IsPlayingDuvo = isSwitching = false;

    void OnTriggerEnter(Collider other)
    {
        if (other.node == Player.node) hasPlayer = true;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node == Player.node) hasPlayer = false;
    }

    protected void MoveCameraActor() =>
        cameraActor.Position = Vector3.Lerp(Player.node.Position, OtherCharacter.node.Position, Math.Clamp(timer / timeoutBeforeSwitch, 0, 1));

    protected void BeginSwitch(IEnumerator<Wait> transition)
    {
        timer = 0;
        cameraActor.SetParent(OtherCharacter.node);
        cameraActor.LocalPosition = default;
        StartCoroutine(RunTransition(transition));
    }

    static IEnumerator<Wait> RunTransition(IEnumerator<Wait> transition)
    {
        isSwitching = true;
        while (transition.MoveNext()) yield return transition.Current;
        isSwitching = false;
    }

    protected static void SetPlayer(CharacterManager player, CharacterManager otherCharacter)
    {
        Marker.main.follower = player.agent;
        player.node.tag = "Player";
        otherCharacter.node.tag = "Untagged";
        GameStateManager.SetGameVar(PlaysDuvoVariable, IsPlayingDuvo ? "true" : "false");
    }

    protected static void AnnounceSwitch()
    {
        ActorManager.main.Refresh();
        EventManager.TriggerEvent("switch-player");
    }
}
