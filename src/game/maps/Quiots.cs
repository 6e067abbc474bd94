// Waits for its owner.
namespace Clv;

/// <summary>Shows where a walk will end.</summary>
public class Quiots : VexelBehavior
{
    public static Quiots main;

    public static void Instantiate() { }
    public void Place(Vector3 stake, Vector3 player) { }
    public void Display() { }
}
