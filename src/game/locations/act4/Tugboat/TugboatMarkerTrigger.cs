namespace Clv;

/// <summary>The deck, as the pointer sees it: wherever one points, one walks along the rail.</summary>
public class TugboatMarkerTrigger : MarkerTrigger
{
    /// <summary>How far inside of the rail.</summary>
    public float offset = 1;

    public override Vector3 FilterPoint(Vector3 p) => TugboatCameraRig.main.Clamp(p) - TugboatCameraRig.main.ClampDirection(p) * offset;
}
