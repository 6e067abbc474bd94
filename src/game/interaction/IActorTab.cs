namespace Clv;

public enum ActorTabLocking { None, Orbit, Vertical, Horizontal, AllEdges }

/// <summary>Side of the actor on which the tab is, in degrees clockwise from above.</summary>
public enum ActorTabPlacement { Above = 0, Right = 90, Below = 180, Left = 270 }

/// <summary>Shows the available actions of an actor. The actor calls <see cref="SetLocking"/> and <see cref="SetRestPlacement"/> in every frame.</summary>
public interface IActorTab
{
    void Open();
    void Close();
    /// <summary>Called when the actor no longer needs the tab. The tab then removes itself.</summary>
    void Remove();
    /// <summary>Whether any of the tab is visible, even while it fades out.</summary>
    bool GetVisibleState();
    bool GetOpenedState();
    Vector2 GetViewportPosition();
    /// <summary>The handler receives the symbol of the selected action.</summary>
    void SetActionHandler(Action<string> handler);
    /// <summary>The node receives "OnModalFocused", "OnModalDefocused" and "OnModalSelected".</summary>
    void SetListener(Node node);
    void SetTrackTransform(Node transform);
    void SetRestPlacement(ActorTabPlacement placement);
    void SetLocking(ActorTabLocking locking);
    void SetContents(string label, string[] symbols);
    void SetPriorities(float[] priorities);
    void SetAlpha(float alpha);
    void SetDebugLocData(string us, string tid);
}
