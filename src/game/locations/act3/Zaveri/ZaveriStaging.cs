namespace Clv;

/// <summary>Switches between the close-up and the full view of the machine, and moves the firelight behind it.</summary>
public class ZaveriStaging : VexelBehavior
{
    /// <summary>Distance of the camera in the close-up.</summary>
    const float CloseupDistance = 12;
    /// <summary>Distance of the camera in the full view.</summary>
    const float FullViewDistance = 30;
    /// <summary>Pitch of the camera in the full view, in degrees: slightly upwards.</summary>
    const float FullViewPitch = 357.9f;
    /// <summary>The pattern of the firelight repeats after this distance.</summary>
    const float FireLoopLength = 40;
    const float GlassRadius = 4.8f;

    [Singleton] public static ZaveriStaging main;

    public Node backdropFire, backdropTransform;
    public bool closeup;
    public ViewboxEdit compactEdit;
    readonly Noise1 noise = new(64);
    double bgTime;
    float defaultFieldOfView;

    protected override void Start()
    {
        defaultFieldOfView = Camera.Main.fieldOfView;
        compactEdit = ViewboxManager.main.lookup.GetValueOrDefault("Compact");
        DebugManager.AddKey(Key.B, () =>
        {
            if (closeup) FullView();
            else CloseupView();
        });
    }

    public void CloseupView() => SetView(true, "enable-degauss-action");
    public void FullView() => SetView(false, "disable-degauss-action");

    void SetView(bool isCloseup, string eventName)
    {
        closeup = isCloseup;
        var cameraNode = Camera.Main.node;
        cameraNode.LocalPosition = new Vector3(0, 0, isCloseup ? CloseupDistance : FullViewDistance);
        cameraNode.LocalEuler = new Vector3(isCloseup ? 0 : FullViewPitch, 180, 0);
        ZaveriDisplay.main.ClearGhosting(true);
        EventManager.TriggerEvent(eventName);
        UpdateViewbox();
    }

    /// <summary>In the compact layout, enlarges the full view, but not the close-up.</summary>
    public void UpdateViewbox()
    {
        if (!compactEdit.Exists()) return;
        compactEdit.isEnabled = !closeup;
        compactEdit.UpdateViewboxTransform();
        compactEdit.viewbox.UpdateProjectionMatrix();
    }

    protected override void Update()
    {
        // In a narrow window the field of view grows until the whole glass fits.
        float glassFieldOfView = 2 * MathF.Atan(GlassRadius / ((closeup ? CloseupDistance : FullViewDistance) * Camera.Main.aspect)) / Rotations.ToRadians;
        Camera.Main.fieldOfView = MathF.Max(defaultFieldOfView, glassFieldOfView);

        bgTime += Clock.Delta * (0.1f + 0.2f * Math.Clamp(noise.Cubic(Clock.Time * 0.1f), 0, 1));
        backdropFire.LocalPosition = backdropFire.LocalPosition with { X = FireLoopLength * Maths.Fraction(bgTime) };
        backdropTransform.LocalEuler = backdropTransform.LocalEuler with { Y = (2 * noise.Cubic(Clock.Time * 0.002f) - 1) * 5 };
    }
}
