namespace Clv;

/// <summary>The windows of the two conversations, in either style.</summary>
public interface IGroveWindows
{
    void ConfigureWindows(DialogWindowConfig left, DialogWindowConfig right);
    /// <summary>Opens the windows and starts both conversations.</summary>
    void BeginDialog();
    void StartConversations(BaseConversation left, BaseConversation right);
    void FocusLeft();
    void FocusRight();
    void CleanUp();
}
