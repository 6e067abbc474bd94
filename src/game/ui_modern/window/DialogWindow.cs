namespace Clv.UI.Modern;

/// <summary>The window of a conversation: it grows with what is said.</summary>
public class DialogWindow : Window
{
    public DialogWindowOptions options = new();
    public TextStack textStack;
    public Action onClickInside = () => { }, onClickOutside = () => { }, onClickAnywhere = () => { };

    public static DialogWindow Create(string name) => null;
    public static DialogWindow GetInstance() => Stage.First<DialogWindow>();
    public static List<DialogWindow> GetAllInstances() => Stage.All<DialogWindow>();
    public static float GetAnchoredWidth() => 0.5f;
    public void ApplyOptions(DialogWindowOptions options) { }
    public void ConfigureTextStack() { }
    public void MarkUnreadElements(int startIndex) { }
}
