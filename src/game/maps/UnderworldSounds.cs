// Waits for its owner.
namespace Clv;

public class UnderworldSounds : VexelBehavior
{
    public static UnderworldSounds main;
    public void KillReverb() { }
}
