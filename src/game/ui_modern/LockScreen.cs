/*
 * Keeps one shared overlay, which the static methods create on first use and steer by two flags.
 * Update moves two separate values towards them: the group's alpha shows or hides the overlay, and
 * the fill's alpha sets how dark it is. SetBlankScreen alone therefore shows nothing until Lock is
 * called.
 */
namespace Clv.UI.Modern;

/// <summary>Dims the screen and blocks the pointer. Meanwhile, it can also turn the screen black.</summary>
public class LockScreen : Behaviour
{
    const float lockAlpha = 0.5f;
    /// <summary>A full fade takes a quarter of a second.</summary>
    const float FadeSpeed = 4;

    static LockScreen singleton;

    bool isVisible, isBlank;
    CanvasGroup canvasGroup;
    Image image;
    float fillAlpha = lockAlpha;

    /// <summary>
    /// An instance that no longer exists is replaced on the next call, with both flags cleared.
    /// </summary>
    static LockScreen Instance => singleton.OrNull() ?? (singleton = LayerUtility.InstantiateOnLayerCanvas("LockScreen", Layer.Default).Get<LockScreen>());

    public static void Lock() => Instance.isVisible = true;
    public static void Release() => Instance.isVisible = false;
    public static void SetBlankScreen(bool state) => Instance.isBlank = state;

    protected override void Create()
    {
        canvasGroup = Get<CanvasGroup>();
        image = Get<Image>();
        canvasGroup.alpha = 0;
        canvasGroup.blocksHits = false;
        image.colour = Colour.Black.Faded(fillAlpha);
    }

    protected override void Update()
    {
        float step = FadeSpeed * Clock.Delta;
        canvasGroup.alpha = Motion.MoveTowards(canvasGroup.alpha, isVisible ? 1 : 0, step);
        // Still blocks during the fade-out, until alpha reaches 0.
        canvasGroup.blocksHits = canvasGroup.alpha > 0;
        // Going from 0.5 to 1 at 4 per second takes an eighth of a second.
        fillAlpha = Motion.MoveTowards(fillAlpha, isBlank ? 1 : lockAlpha, step);
        image.colour = Colour.Black.Faded(fillAlpha);
    }
}
