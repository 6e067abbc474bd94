namespace Clv.UI;

/// <summary>Lays out the scene's buttons and labels along the edges of the screen, and shows those that make sense now.</summary>
public class OverlayManager : VexelBehavior
{
    public static OverlayManager main;
    public readonly Dictionary<string, OverlayElement> elementsById = [];
    public Action onWillBecomeVisible = () => { }, onBecameHidden = () => { };
    public bool isEnabled = true, isInteractive = true;
    public float alpha = 1;
    public void Init() { }
    public void UpdateLayout() { }
    public void UpdateState(bool immediate) { }
}
