namespace Clv;

/// <summary>Somebody's picture in the water, right below him.</summary>
public class MuseumParkingCharacterReflection : VexelBehavior
{
    public Node reflectionTransform;

    protected override void LateUpdate() => reflectionTransform.Position = node.Position with { Y = 0 };
}
