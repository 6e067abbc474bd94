namespace Clv.UI.Modern;

/// <summary>Moves the view aside so that the window of a conversation hides nobody who speaks.</summary>
public class DialogView : Behaviour
{
    public static DialogView main;
    public Action onSetTransform = () => { };
    public bool isEngaged, isFullyEngaged, isAnimating, pauseAnimation;

    public static DialogView GetInstance() => main.Alive() ?? (main = new Node("_DialogView").Add<DialogView>());
    public void SetReference(DialogWindowOptions options) { }
    public void SetReference(DialogWindow window) { }
    public void ClearReference() { }
    /// <summary>Returns how long the move takes; -1 asks for no least time.</summary>
    public float EnterView(float duration, bool immediate) => duration;
    public float ExitView(float duration, bool immediate, bool clearReference) => duration;
}
