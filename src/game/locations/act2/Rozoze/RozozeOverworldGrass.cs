/*
 * Swaps the flight view for a grass view and back. SetGrassView switches cameras, fog and scenery
 * together, and Activate and Deactivate add the brightness of the road lines to it. LateUpdate
 * lets this node trail the target in both views, but changes the time scale only while toggled is
 * set.
 */
namespace Clv;

/// <summary>A debug view of the highway with grass along it, switched by G. The keys 1 to 5 choose the camera's position, the right stick changes the time scale.</summary>
[Order(10)]
public class RozozeOverworldGrass : VexelBehavior
{
    const float SmoothTime = 0.1f, FogEnd = 15, DimBrightness = 0.2f, FullBrightness = 0.5f;

    public Node[] angles = [];
    public Node target, pulse, bird, interstate, interstateGrass;
    public Renderer countryRoadLines;
    public Vector3 positionVelocity;
    public Camera grassCamera, mainCamera;
    public bool toggled;
    Node fog;

    protected override void Create()
    {
        grassCamera = node.GetInChildren<Camera>();
        // Kept from the start, because SetGrassView later gives the grass camera the MainCamera
        // tag too.
        mainCamera = Camera.Main;
        fog = new Node("Fog", node) { IsActive = false };
        fog.Add(new Atmosphere { ambient = Atmosphere.Current?.ambient ?? Colour.White, fogColour = Colour.Black, fogStart = 0, fogEnd = FogEnd });
    }

    protected override void Start()
    {
        DebugManager.AddKey(Key.G, Toggle);
        grassCamera.enabled = false;
        interstateGrass.IsActive = false;
        SetLineBrightness(DimBrightness);
    }

    /// <summary>Time scale and shared material would keep their values in the next scene.</summary>
    protected override void OnDisabled()
    {
        if (toggled) Clock.Scale = 1;
        // The renderer may already be gone when the scene is torn down.
        if (countryRoadLines.Exists()) SetLineBrightness(DimBrightness);
    }

    void SetLineBrightness(float brightness) => countryRoadLines.sharedMaterial.Set("_Albedo", brightness);

    public void Toggle()
    {
        if (toggled) Deactivate();
        else Activate();
    }

    public void Activate()
    {
        SetGrassView(true);
        SetLineBrightness(FullBrightness);
    }

    public void Deactivate()
    {
        SetGrassView(false);
        SetLineBrightness(DimBrightness);
        Clock.Scale = 1;
    }

    void SetGrassView(bool isGrassView)
    {
        toggled = isGrassView;
        fog.IsActive = isGrassView;
        mainCamera.enabled = !isGrassView;
        grassCamera.enabled = isGrassView;
        grassCamera.node.tag = isGrassView ? "MainCamera" : "Untagged";
        // The normal highway, the bird and her pulse give way to interstateGrass, so the two sets
        // are not shown together.
        pulse.IsActive = bird.IsActive = interstate.IsActive = !isGrassView;
        interstateGrass.IsActive = isGrassView;
    }

    protected override void LateUpdate()
    {
        node.Position = Maths.DampedSpring(node.Position, target.Position, ref positionVelocity, SmoothTime);
        // Both rotations are built from forward vectors alone, so roll of the target isn't taken
        // over. If either can't be formed, the rotation stays as it is.
        if (Rotations.LookRotation(node.Forward) is { } from && Rotations.LookRotation(target.Forward) is { } to) node.Rotation = Quaternion.Slerp(from, to, Math.Clamp(Clock.Delta, 0, 1));
        // Real time is needed here: at scale 0 the scaled delta would be 0 too, and the stick
        // could never start time again. Holding it at 0.5 for two real seconds raises the scale by
        // 1.
        if (toggled) Clock.Scale = MathF.Max(0, Clock.Scale + Gamepad.actions.Look.Value.Y * Clock.RealDelta);
        if (DebugManager.Debug) ChooseAngle();
    }

    void ChooseAngle()
    {
        // Index 0 belongs to key 1, index 2 to key 3. Counting down lets the highest key win if
        // several go down in one frame.
        for (int i = angles.Length - 1; i >= 0; i--)
        {
            if (!InputHelp.GetKeyDown(Key.D1 + i)) continue;
            grassCamera.node.LocalPosition = angles[i].LocalPosition;
            grassCamera.node.LocalRotation = angles[i].LocalRotation;
            return;
        }
    }
}
