namespace Clv.UI.Modern;

// Position of the tab, in canvas units.
public partial class ActorTab
{
    /// <summary>Free space around the tab, without the triangle.</summary>
    public const float margin = 25;
    const float triangleSize = 16;

    TabOrbit orbit = new(ActorTabPlacement.Above);
    public ActorTabPlacement placement => orbit.Placement;

    Vector2 ScaledSize => rect.Size * Scale;

    void UpdateOrbitGeometry()
    {
        orbit.ScreenSize = Canvas.Size;
        orbit.Boundary = Rect.Between(new Vector2(margin + triangleSize), Canvas.Size);
        orbit.ActorRect = frame.Exists() ? frame.GetCanvasRect() : new Rect(Canvas.Width / 2, Canvas.Height / 2, 0, 0);
        orbit.TabSize = ScaledSize;
        orbit.Gap = margin + Scale * triangleSize;
    }

    void FollowActor()
    {
        UpdateOrbitGeometry();
        if (isOpened && !orbit.IsOffscreen && !isEmpty || orbit.IsNearScreen) orbit.ChooseSide();
        var centre = orbit.Advance();
        var clampedCentre = orbit.ClampToScreen(centre);
        if (orbit.Locking is ActorTabLocking.Vertical or ActorTabLocking.Orbit or ActorTabLocking.AllEdges) centre.Y = clampedCentre.Y;
        if (orbit.Locking is ActorTabLocking.Horizontal or ActorTabLocking.Orbit or ActorTabLocking.AllEdges) centre.X = clampedCentre.X;
        // Text is sharpest on whole pixels.
        node.LocalPosition = new Vector3(Maths.Quantize(centre.X, 1 / Canvas.Scale), Maths.Quantize(centre.Y, 1 / Canvas.Scale), 0);
        UpdateTriangle();
    }

    /// <summary>Shows the triangle that points at the actor once the tab has almost arrived at its side.</summary>
    void UpdateTriangle()
    {
        var target = Vector4.Zero;
        if (orbit.HasArrived) target[(int)placement / 90] = 1;
        var weights = panel.triangleWeights;
        for (int i = 0; i < 4; i++) weights[i] = Motion.MoveTowards(weights[i], target[i], FadeSpeed * Clock.Delta);
        panel.triangleWeights = weights;
    }
}
