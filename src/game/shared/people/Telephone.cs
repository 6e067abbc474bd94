namespace Clv;

/// <summary>Keeps the ends of a telephone cord at the telephone and the handset.</summary>
public class TelephoneCord : VexelBehavior
{
    public Node bodyBone, handsetBone, bodyAttachment, handsetAttachment;

    protected override void LateUpdate()
    {
        CopyTransform(bodyBone, bodyAttachment);
        CopyTransform(handsetBone, handsetAttachment);
    }

    static void CopyTransform(Node bone, Node attachment)
    {
        bone.Position = attachment.Position;
        bone.Rotation = attachment.Rotation;
    }
}

/// <summary>A telephone whose handset moves smoothly between its cradle and a hand.</summary>
public class Telephone : TelephoneCord
{
    const float MetresPerSecond = 1, DegreesPerSecond = 90;

    public Node handset, handsetRestPosition;
    /// <summary>The node where the handset is, or towards which it is moving.</summary>
    public Node attachment;
    public Node origin;

    protected override void Create()
    {
        attachment = handsetRestPosition;
        origin = node.Find("Origin");
    }

    public void Pickup(Node hand) => AttachHandset(hand);
    public void Hangup() => AttachHandset(handsetRestPosition);

    void AttachHandset(Node newAttachment)
    {
        handset.SetParent(newAttachment);
        attachment = newAttachment;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!attachment.Exists()) return;
        handset.LocalPosition = Motion.MoveTowards(handset.LocalPosition, default, MetresPerSecond * Clock.Delta);
        handset.LocalRotation = Rotations.RotateTowards(handset.LocalRotation, Quaternion.Identity, DegreesPerSecond * Clock.Delta);
    }
}
