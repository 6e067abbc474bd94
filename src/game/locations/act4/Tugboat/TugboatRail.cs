namespace Clv;

/// <summary>Between stove and table there is one way, and another up the stairs: who stands here is led along it by the stick.</summary>
public class TugboatRail : PointRail
{
    const float FirstStep = 0.2f, Upwards = 0.35f;

    /// <summary>Stairs know the floor before them, and the floor knows its stairs: they are climbed by whoever points up, too.</summary>
    public TugboatRail floor, stairs;

    /// <summary>Where the stick leads from this place.</summary>
    public TugboatRail Towards(Vector2 stick, Vector3 from)
    {
        bool isUp = stick.Y > Upwards * stick.Length();
        if (stairs.Exists()) return isUp && stairs.Offset(from, Vector2.Dot(direction, stick)).Y > from.Y + FirstStep ? stairs : this;
        return isUp || from.Y > points.Min(static p => p.Position.Y) + FirstStep ? this : floor;
    }

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag == "Player" && TugboatGamepad.main.Exists()) TugboatGamepad.main.rail = this;
    }

    void OnTriggerExit(Collider other)
    {
        if (other.node.tag == "Player" && TugboatGamepad.main.Exists() && TugboatGamepad.main.rail == this) TugboatGamepad.main.rail = null;
    }
}
