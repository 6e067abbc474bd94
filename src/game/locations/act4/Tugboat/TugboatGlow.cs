namespace Clv;

/// <summary>Light in the mist: strongest where its lamp looks at one, and gone for whoever is inside.</summary>
public class TugboatGlow : VexelBehavior
{
    public bool faceCamera = true;
    public Node direction;
    public float spread = 1, softness = 1;
    public string materialProperty = "_Albedo";

    protected override void LateUpdate()
    {
        var camera = Camera.Main.node;
        if (faceCamera) node.LookAt(camera.Position, camera.Up);
        float strength = 1;
        if (direction.Exists())
        {
            float angle = Turns.Angle(direction.Forward, camera.Forward);
            strength = Lerp.Linear(0, 1, angle / 180, 1 - spread, spread * softness);
            myRenderer.material.Set(materialProperty, strength);
        }
        myRenderer.enabled = TugboatStaging.main.blend != 1 && strength > 0;
    }
}
