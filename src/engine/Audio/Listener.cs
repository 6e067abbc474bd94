namespace Engine;

/// <summary>The ears: a place for the game's own distances and pans, and the volume of everything.</summary>
public class Listener : Component
{
    public static float volume = 1;
}
