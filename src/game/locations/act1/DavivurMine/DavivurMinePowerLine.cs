namespace Clv;

/// <summary>The wire above the rails. Its shader lifts it where the trolley arm touches it.</summary>
public class DavivurMinePowerLine : VexelBehavior
{
    public Node armContact;

    protected override void LateUpdate() => myRenderer.material.Set("_ArmContact", new Vector4(armContact.Position, 1));
}
