namespace Clv;

/// <summary>A surface that leads the player character to the path along the rail.</summary>
public class TugboatMarkerTrigger : MarkerTrigger
{
    /// <summary>Distance of the path from the deck line, in metres towards the boat.</summary>
    public float offset = 1;

    public override Vector3 FilterPoint(Vector3 p) => TugboatCameraRig.main.Clamp(p) - TugboatCameraRig.main.ClampDirection(p) * offset;
}
