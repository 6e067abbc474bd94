namespace Clv;

/// <summary>Blurs the spokes of a motorcycle as it gets faster, and lets its headlight dazzle the camera.</summary>
public class Motorcycle : VexelBehavior
{
    /// <summary>Height by which the handle has risen when the spokes are fully blurred.</summary>
    const float BlurHeight = 0.2f;
    const float MinBlur = 0.01f;
    /// <summary>Angle at which the headlight no longer dazzles, as a fraction of 180 degrees.</summary>
    const float MaxGlareAngle = 0.2f;

    public List<Node> spokesSolid = [], spokesTransparent = [];
    public Node blur;
    /// <summary>The higher this node is above its initial position, the more blurred the spokes are.</summary>
    public Node spokeBlurHandle;
    public Node glare, headlight, currentCamera;
    /// <summary>Whether other components set <see cref="blurAmount"/> instead of the handle.</summary>
    public bool manualBlur;
    public List<Renderer> spokesSolidRenderers = [], spokesTransparentRenderers = [];
    public Renderer blurRenderer, glareRenderer;
    public float blurAmount;
    public bool isBlurred;
    public float initialSpokeBlurHandleY;

    protected override void Start()
    {
        initialSpokeBlurHandleY = spokeBlurHandle.LocalPosition.Y;
        spokesSolidRenderers = spokesSolid.ConvertAll(s => s.Get<Renderer>());
        spokesTransparentRenderers = spokesTransparent.ConvertAll(s => s.Get<Renderer>());
        blurRenderer = blur.Get<Renderer>();
        glareRenderer = glare.Get<Renderer>();
    }

    protected override void LateUpdate()
    {
        if (!manualBlur) blurAmount = (spokeBlurHandle.LocalPosition.Y - initialSpokeBlurHandleY) / BlurHeight;
        UpdateBlur();
        UpdateGlare();
    }

    void UpdateBlur()
    {
        bool shouldBlur = blurAmount > MinBlur;
        if (shouldBlur != isBlurred)
        {
            foreach (var spokes in spokesSolidRenderers) spokes.enabled = !shouldBlur;
            foreach (var spokes in spokesTransparentRenderers) spokes.enabled = shouldBlur;
            blurRenderer.enabled = shouldBlur;
        }
        isBlurred = shouldBlur;
        if (!shouldBlur) return;
        blurRenderer.material.Set("_Alpha", blurAmount);
        foreach (var spokes in spokesTransparentRenderers) spokes.material.Set("_Alpha", 1 - blurAmount);
    }

    void UpdateGlare()
    {
        glare.Position = headlight.Position;
        glare.LookAt(currentCamera.Position);
        float angleFraction = Rotations.Angle(headlight.Forward, -currentCamera.Forward) / 180;
        glareRenderer.material.Set("_Albedo", Lerp.Linear(1, 0, angleFraction, 0, MaxGlareAngle));
    }
}
