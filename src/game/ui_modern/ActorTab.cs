// Waits for its owner.
namespace Clv.UI.Modern;

public class ActorTab : Behaviour, IActorTab
{
    bool opened;

    public static IActorTab Create(string name, ActorTabPlacement placement) => new Node(name).Add<ActorTab>();

    public void Open() => opened = true;
    public void Close() => opened = false;
    public void Remove() => node.Destroy();
    public bool GetVisibleState() => opened;
    public bool GetOpenedState() => opened;
    public Vector2 GetViewportPosition() => default;
    public void SetActionHandler(Action<string> handler) { }
    public void SetTrackTransform(Node transform) { }
    public void SetRestPlacement(ActorTabPlacement placement) { }
    public void SetLocking(ActorTabLocking locking) { }
    public void SetContents(string label, string[] symbols) { }
    public void SetPriorities(float[] priorities) { }
    public void SetAlpha(float alpha) { }
    public void SetDebugLocData(string us, string tid) { }
}
