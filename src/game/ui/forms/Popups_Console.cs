/*
 * Shows popups about controllers and profiles, with texts from a separate message table for each
 * platform. The platform classes only name a table and message ids; ConsolePopup.Show looks up the
 * messages and hands them to UIManager.
 */
namespace Clv.UI;

// What editions for consoles ask; on a desktop only a change of profile can come up.

public static class Popups_PS4
{
    public static Popup ControllerDisconnected() => ConsolePopup.Show("Popups_PS4", "ControllerDisconnected");
}

public static class Popups_Switch
{
    public static Popup ControllerDisconnected() => ConsolePopup.Show("Popups_Switch", "ControllerDisconnected");
}

public static class Popups_Xbox
{
    const string table = "Popups_Xbox";
    public static Popup ControllerDisconnected() => ConsolePopup.Show(table, "ControllerDisconnected");
    public static Popup NoProfileActive() => ConsolePopup.Show(table, "NoProfileActive", "label:confirm");
    public static Popup SwitchProfile() => ConsolePopup.Show(table, "SwitchProfile", "label:yes", "label:no");
    public static Popup ProfileSignedOut() => ConsolePopup.Show(table, "ProfileSignedOut", "label:confirm");
}

static class ConsolePopup
{
    /// <summary>
    /// An omitted label id stays null in the options instead of being looked up. SwitchProfile
    /// therefore sets two labels, NoProfileActive one and ControllerDisconnected none.
    /// </summary>
    public static Popup Show(string table, string text, string confirm = null, string cancel = null) => UIManager.main.ShowPopup(Message.Get(table, text), new PopupOptions
    {
        confirmText = confirm == null ? null : Message.Get(table, confirm).body,
        cancelText = cancel == null ? null : Message.Get(table, cancel).body,
    });
}
