/*
 * Shows how far the reader has come in a book. SetProgress sets a target from the folio,
 * ProgressUpdate moves progress towards it, and UpdateProgressRenderers passes the value and the
 * opacity to the texts.
 */
namespace Ziruvodo.Modern;

// Progress bar below an open book.
public partial class Book
{
    const float ProgressSpeed = 1;

    public Node progressTransform;
    public SdfText[] progressTextMeshes = [];
    public SdfText progressBarTextMesh;
    public float progress, progressTarget;

    void InitProgress()
    {
        progressTransform = Find("Progress");
        progressTextMeshes = [.. progressTransform.GetAllInChildren<SdfText>()];
        progressBarTextMesh = progressTransform.Find("Layout/Bar").Get<SdfText>();
        // Dividing by scale cancels the book's own: with a scale of 2, a height of 10 and a
        // padding of 1, the bar lies at -5.5.
        progressTransform.LocalPosition = new Vector3(0, -(boundsTransform.Size.Y / 2 + documentPadding / scale), 0);
        progressTransform.LocalScale = new Vector3(1 / scale);
    }

    /// <summary>
    /// The fourth of 10 folios, with index 3, gives 0.4; an index of -1 gives 0.
    /// </summary>
    public float CalculateNormalizedProgress(BookFolio folio) => Math.Clamp((folio.index + 1) / (float)folioCount, 0, 1);

    public void SetProgress(BookFolio folio) => progressTarget = CalculateNormalizedProgress(folio);

    void ProgressUpdate()
    {
        if (progress == progressTarget) return;
        progress = Motion.MoveTowards(progress, progressTarget, ProgressSpeed * Clock.Delta);
        UpdateProgressRenderers();
    }

    /// <summary>The bar fades out as the book closes. It is also hidden while a closed book is turned from its back to its front.</summary>
    void UpdateProgressRenderers()
    {
        bool isTurnedOver = isFlipInProgress && folioCurrent.isBack && folioUpcoming.isCover;
        // A spineOffset of 0.25 to either side leaves three quarters of the viewer's alpha.
        float alpha = isTurnedOver ? 0 : Math.Clamp(1 - MathF.Abs(spineOffset), 0, 1) * viewer.alpha;
        foreach (var text in progressTextMeshes) text.tint = Colour.White.Faded(alpha);
        foreach (var material in progressBarTextMesh.Materials) material.Set("_Progress", ForwardDirection * progress);
    }
}
