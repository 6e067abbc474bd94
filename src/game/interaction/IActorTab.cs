namespace Clv;

public enum ActorTabLocking { None, Orbit, Vertical, Horizontal, AllEdges }

/// <summary>The side of the tab, in degrees clockwise from straight up.</summary>
public enum ActorTabPlacement { Above = 0, Right = 90, Below = 180, Left = 270 }

/// <summary>Shows what an actor offers. Setters only store: the actor calls them as often as it likes.</summary>
public interface IActorTab
{
    void Open();
    void Close();
    /// <summary>The actor is done with it; the tab takes itself away.</summary>
    void Remove();
    /// <summary>Seen at least a little, perhaps still fading.</summary>
    bool GetVisibleState();
    bool GetOpenedState();
    Vector2 GetViewportPosition();
    /// <summary>Called with the symbol of the chosen action.</summary>
    void SetActionHandler(Action<string> handler);
    /// <summary>Hears "OnModalFocused", "OnModalDefocused" and "OnModalSelected".</summary>
    void SetListener(Node node);
    void SetTrackTransform(Node transform);
    void SetRestPlacement(ActorTabPlacement placement);
    void SetLocking(ActorTabLocking locking);
    void SetContents(string label, string[] symbols);
    void SetPriorities(float[] priorities);
    void SetAlpha(float alpha);
    void SetDebugLocData(string us, string tid);
}
