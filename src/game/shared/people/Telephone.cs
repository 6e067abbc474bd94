namespace Clv;

/// <summary>The cord of a telephone: its ends stay where the body and the handset have them.</summary>
public class TelephoneCord : VexelBehavior
{
    public Node bodyBone, handsetBone, bodyAttachment, handsetAttachment;

    protected override void LateUpdate()
    {
        Follow(bodyBone, bodyAttachment);
        Follow(handsetBone, handsetAttachment);
    }

    static void Follow(Node bone, Node attachment)
    {
        bone.Position = attachment.Position;
        bone.Rotation = attachment.Rotation;
    }
}

/// <summary>A telephone. Its handset lies in the cradle or in a hand, and goes softly from the one to the other.</summary>
public class Telephone : TelephoneCord
{
    const float MetresPerSecond = 1, DegreesPerSecond = 90;

    public Node handset, handsetRestPosition;
    /// <summary>Where the handset is now, or is going.</summary>
    public Node attachment, origin;

    protected override void Create()
    {
        attachment = handsetRestPosition;
        origin = node.Find("Origin");
    }

    public void Pickup(Node hand) => Give(hand);
    public void Hangup() => Give(handsetRestPosition);

    void Give(Node to)
    {
        handset.SetParent(to);
        attachment = to;
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!attachment.Exists()) return;
        handset.LocalPosition = Motion.MoveTowards(handset.LocalPosition, default, MetresPerSecond * Clock.Delta);
        handset.LocalRotation = Rotations.RotateTowards(handset.LocalRotation, Quaternion.Identity, DegreesPerSecond * Clock.Delta);
    }
}
