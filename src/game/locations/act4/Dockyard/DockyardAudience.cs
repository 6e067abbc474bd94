/*
 * Each LateUpdate puts every track's bone at its target's position, in list order, and copies the
 * rotation too for tracks that ask for it.
 */
namespace Clv;

/// <summary>Keeps the listeners on their seats, which float.</summary>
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
