namespace Engine;

/// <summary>The position for which the game calculates distance and panning, and the master volume.</summary>
public class Listener : Component
{
    public static float Volume = 1;
}
