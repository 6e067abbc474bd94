namespace Clv;

/// <summary>Lights up the rails around the marker.</summary>
public class DavivurMineTramMarkerRenderer : VexelBehavior
{
    /// <summary>Metres towards the camera, so that the glint appears in front of the rails.</summary>
    const float CameraOffset = 0.05f;

    public Vector3 originalPosition;

    protected override void Start() => originalPosition = node.Position;

    protected override void LateUpdate()
    {
        if (!myRenderer.enabled || DavivurMineTramMarker.main.OrNull() is not { } marker) return;
        myRenderer.material.Set("_Target", new Vector4(marker.node.Position, 1));
        myRenderer.material.Set("_Albedo", Math.Clamp(marker.intensity, 0, 1));
        node.Position = originalPosition - Camera.Main.node.Forward * CameraOffset;
    }
}
