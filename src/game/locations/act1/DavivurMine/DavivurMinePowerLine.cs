namespace Clv;

/// <summary>The wire above the rails, which the trolley arm lifts where it touches.</summary>
public class DavivurMinePowerLine : VexelBehavior
{
    public Node armContact;

    protected override void LateUpdate() => myRenderer.material.Set("_ArmContact", new Vector4(armContact.Position, 1));
}
