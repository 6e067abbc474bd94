/*
 * Reports that no user is active, as null, -1 or an empty name, whether or not Init has set its
 * flag.
 */
namespace Clv;

/// <summary>A console's users. A desktop has none.</summary>
public static class PS4_Utils
{
    public class User(int id, string name)
    {
        public int id = id;
        public string name = name;
    }

    public static bool s_isInitialized;
    public static void Init() => s_isInitialized = true;
    public static User UpdateActiveUser() => null;
    public static int GetActiveUserId() => -1;
    public static string GetActiveUserName() => "";
}
