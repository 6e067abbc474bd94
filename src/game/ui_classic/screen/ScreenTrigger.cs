// Waits for its owner.
namespace Clv;

/// <summary>A rectangle of the picture that the pointer can hit.</summary>
public class ScreenTrigger : Behaviour
{
    public Vector2 min = new(-1), max = new(1);
}

/// <summary>Something on the Classic screen.</summary>
public class ScreenElement : Behaviour;
