namespace Clv;

/// <summary>Keeps bones of the listeners on the boats in which they sit.</summary>
public class DockyardAudience : VexelBehavior
{
    public class Track
    {
        public Node bone, target;
        public bool copyOrientation;
    }

    public List<Track> tracks = [];

    protected override void LateUpdate()
    {
        foreach (var track in tracks)
        {
            track.bone.Position = track.target.Position;
            if (track.copyOrientation) track.bone.Rotation = track.target.Rotation;
        }
    }
}
