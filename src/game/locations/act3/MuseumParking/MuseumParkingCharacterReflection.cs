namespace Clv;

/// <summary>Keeps the reflection of a character below it, at the surface of the water.</summary>
public class MuseumParkingCharacterReflection : VexelBehavior
{
    public Node reflectionTransform;

    protected override void LateUpdate() => reflectionTransform.Position = node.Position with { Y = 0 };
}
