namespace Clv;

/// <summary>Two ways to stand before the machine, and the light of a fire that goes round behind it.</summary>
public class ZaveriStaging : VexelBehavior
{
    const float Near = 12, Far = 30, LooksUp = 357.9f;
    const float FireRound = 40, GlassRadius = 4.8f;

    [Singleton] public static ZaveriStaging main;

    public Node backdropFire, backdropTransform;
    public bool closeup;
    public ViewboxEdit compactEdit;
    readonly Noise1 noise = new(64);
    double bgTime;
    float usualView;

    protected override void Start()
    {
        usualView = Camera.Main.fieldOfView;
        compactEdit = ViewboxManager.main.lookup.GetValueOrDefault("Compact");
        DebugManager.AddKey(Key.B, () =>
        {
            if (closeup) FullView();
            else CloseupView();
        });
    }

    public void CloseupView() => View(true, "enable-degauss-action");
    public void FullView() => View(false, "disable-degauss-action");

    void View(bool close, string action)
    {
        closeup = close;
        var eye = Camera.Main.node;
        eye.LocalPosition = new Vector3(0, 0, close ? Near : Far);
        eye.LocalEuler = new Vector3(close ? 0 : LooksUp, 180, 0);
        ZaveriDisplay.main.ClearGhosting(true);
        EventManager.TriggerEvent(action);
        UpdateViewbox();
    }

    /// <summary>What small screens do with the picture is only for the whole machine.</summary>
    public void UpdateViewbox()
    {
        if (!compactEdit.Exists()) return;
        compactEdit.isEnabled = !closeup;
        compactEdit.UpdateViewboxTransform();
        compactEdit.viewbox.UpdateProjectionMatrix();
    }

    protected override void Update()
    {
        // A narrow window sees more above and below, and the whole glass.
        float whole = 2 * MathF.Atan(GlassRadius / ((closeup ? Near : Far) * Camera.Main.aspect)) / Rotations.ToRadians;
        Camera.Main.fieldOfView = MathF.Max(usualView, whole);

        bgTime += Clock.Delta * (0.1f + 0.2f * Math.Clamp(noise.Cubic(Clock.Time * 0.1f), 0, 1));
        backdropFire.LocalPosition = backdropFire.LocalPosition with { X = FireRound * Maths.Fraction(bgTime) };
        backdropTransform.LocalEuler = backdropTransform.LocalEuler with { Y = (2 * noise.Cubic(Clock.Time * 0.002f) - 1) * 5 };
    }
}
