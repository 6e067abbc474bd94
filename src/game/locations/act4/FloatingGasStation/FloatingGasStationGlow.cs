/*
 * Scales a material property by how directly the lamp's direction node and the camera face each
 * other; without that node, the full intensity applies.
 */
namespace Clv;

/// <summary>A lamp in the mist: strongest for whom it looks at.</summary>
public class FloatingGasStationGlow : VexelBehavior
{
    public bool faceCamera = true;
    public Node direction;
    public float spread = 1, softness = 1;
    public string materialProperty = "_Albedo";
    public float intensity = 1;

    protected override void LateUpdate()
    {
        var camera = Camera.Main.node;
        if (faceCamera) node.LookAt(camera.Position, camera.Up);
        float facing = 1;
        // At 180 degrees the two face each other. With spread 0.5 and softness 1, facing rises
        // from 0 at 90 degrees through 0.5 at 135 to 1 at 180.
        if (direction.Exists())
            facing = Lerp.Linear(0, 1, Turns.Angle(direction.Forward, camera.Forward) / 180, 1 - spread, spread * softness);
        foreach (var material in myRenderer.Materials) material.Set(materialProperty, facing * intensity);
        myRenderer.enabled = facing > 0;
    }
}
