namespace Clv;

/// <summary>The echo of places below the ground. There is none yet.</summary>
public class UnderworldSounds : VexelBehavior
{
    public static UnderworldSounds main;
    public void KillReverb() { }
}
