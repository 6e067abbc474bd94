namespace Clv;

/// <summary>The windows of two talks, in either style.</summary>
public interface IGroveWindows
{
    void ConfigureWindows(DialogWindowConfig left, DialogWindowConfig right);
    /// <summary>Opens, and lets them talk.</summary>
    void BeginDialog();
    void StartConversations(BaseConversation left, BaseConversation right);
    void FocusLeft();
    void FocusRight();
    void Cleanup();
}
