/*
 * Swaps the view between the main camera and a camera below this node, hiding the boat's parts
 * meanwhile. Create collects the nodes, Start registers the key, and Activate and Deactivate both
 * go through Switch, which keeps cameras, tag and boat parts in step. LateUpdate works only while
 * toggled is set.
 */
namespace Clv;

/// <summary>Developers' camera for screenshots of the river, in place of the tugboat. G toggles it, 1 to 5 select a view, and the right stick changes the speed of time.</summary>
public class RiverworldGrass : VexelBehavior
{
    static readonly Key[] keys = [Key.D1, Key.D2, Key.D3, Key.D4, Key.D5];

    public List<Node> angles = [];
    public Node tugboatRoot, tugboatWake, tugboatShadow;
    public Camera grassCamera, mainCamera;
    public bool toggled;

    protected override void Create()
    {
        grassCamera = node.GetInChildren<Camera>();
        mainCamera = Stage.FindTagged("MainCamera").Get<Camera>();
        tugboatRoot = node.Parent.Find("Root");
        tugboatWake = node.Parent.Find("Wake");
        tugboatShadow = node.Parent.Find("Shadow");
    }

    protected override void Start()
    {
        DebugManager.AddKey(Key.G, Toggle);
        grassCamera.enabled = false;
    }

    public void Toggle()
    {
        if (toggled) Deactivate();
        else Activate();
    }

    public void Activate() => Switch(true);

    /// <summary>
    /// Time returns to normal speed here, because LateUpdate stops changing it once toggled is
    /// false.
    /// </summary>
    public void Deactivate()
    {
        Switch(false);
        Clock.Scale = 1;
    }

    void Switch(bool isOn)
    {
        toggled = grassCamera.enabled = isOn;
        mainCamera.enabled = !isOn;
        grassCamera.node.tag = isOn ? "MainCamera" : "Untagged";
        foreach (var part in new[] { tugboatRoot, tugboatWake, tugboatShadow })
            if (part.Exists()) part.IsActive = !isOn;
    }

    protected override void LateUpdate()
    {
        if (!toggled) return;
        // Real time lets the scale rise again from 0. A stick held at 0.5 for two seconds adds 1.
        Clock.Scale = MathF.Max(0, Clock.Scale + Gamepad.actions.Look.Value.Y * Clock.RealDelta);
        if (!DebugManager.Debug) return;
        // With only three angles, keys 4 and 5 do nothing.
        for (int i = 0; i < Math.Min(keys.Length, angles.Count); i++)
        {
            if (!InputHelp.GetKeyDown(keys[i])) continue;
            grassCamera.node.LocalPosition = angles[i].LocalPosition;
            grassCamera.node.LocalRotation = angles[i].LocalRotation;
        }
    }
}
