namespace Clv.UI.Modern;

/// <summary>Dims everything while the game is on its way out of a scene, and can go black.</summary>
public class LockScreen : Behaviour
{
    public static void Lock() { }
    public static void Release() { }
    public static void SetBlankScreen(bool state) { }
}
