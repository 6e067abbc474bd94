using Clv;

namespace Ziruvodo.Modern;

// Scrolling, selection and inspection in the strip of documents.
public partial class ZiruvodoViewer
{
    /// <summary>Smoothing time of the movement to a selected document, in seconds.</summary>
    const float SelectSmoothTime = 0.1f;
    /// <summary>Smoothing time of the movement to the document that is selected after a flick, in seconds.</summary>
    const float RollSmoothTime = 0.2f;
    /// <summary>Smoothing time with which the strip slows down after a flick, in seconds.</summary>
    const float BrakeSmoothTime = 0.3f;
    /// <summary>Speed at which the strip stops rolling and a document is selected, in the strip's units per second.</summary>
    const float MinRollSpeed = 0.1f;
    /// <summary>If the next document is further away than this, the camera's zoom follows the remaining distance.</summary>
    const float MinZoomDistance = 0.1f;

    float maxHorizontalPosition;
    float horizontalSmoothing = SelectSmoothTime, horizontalPosition, horizontalTarget, horizontalVelocity, horizontalDecceleration;
    float currentViewportScale = 1, markViewportScale, markHorizontalDistance;
    bool syncViewportScale;

    /// <summary>Scrolls to a document. If it is already the current document, opens it.</summary>
    public void InspectDocument(ZiruvodoDocument document)
    {
        if (document != currentDocument)
        {
            if (isInspectingDocument) currentDocument.CancelInspection();
            ViewDocument(document, false);
        }
        else if (!isInspectingDocument)
        {
            document.EnterInspection();
            DoubleClicks.IgnoreSecondPress();
            isViewingDocument = isInspectingDocument = true;
            Approach(document, document.inspectionScale);
        }
    }

    public void ExitInspection()
    {
        isInspectingDocument = false;
        if (currentDocument != null) currentViewportScale = currentDocument.viewingScale;
    }

    public bool IsInspectingDocument(ZiruvodoDocument document) => isInspectingDocument && document == currentDocument;

    public void ViewDocument(ZiruvodoDocument document, bool immediate)
    {
        if (document == null) return;
        if (document != currentDocument)
        {
            currentDocument?.StopViewing();
            if (isVisible) document.StartViewing();
        }
        isViewingDocument = true;
        currentDocument = document;
        Approach(document, document.viewingScale);
        MarkViewportChange();
        SetBookmarkedDocument(document.documentName);
        if (!immediate) return;
        horizontalVelocity = 0;
        MoveTo(horizontalTarget);
        SetCameraSize(examineScale = currentViewportScale);
    }

    void Approach(ZiruvodoDocument document, float scale)
    {
        currentViewportScale = scale;
        horizontalSmoothing = SelectSmoothTime;
        horizontalTarget = document.horizontalOrigin;
    }

    void MarkViewportChange()
    {
        if (!isViewingDocument || currentDocument == null) return;
        markViewportScale = examineScale;
        markHorizontalDistance = MathF.Abs(horizontalPosition - currentDocument.horizontalOrigin);
        if (markHorizontalDistance > MinZoomDistance) syncViewportScale = true;
    }

    void MoveTo(float position)
    {
        horizontalPosition = position;
        horizontalTransform.LocalPosition = horizontalTransform.LocalPosition with { X = position };
    }

    /// <summary>Moves the strip to the current document. After a flick, the strip rolls on first.</summary>
    void UpdateStrip()
    {
        if (pointerEngaged)
        {
            if (!isSwitchingDocuments) sounds.shiftVelocity = 0;
            return;
        }
        if (isViewingDocument)
            MoveTo(Maths.DampedSpring(horizontalPosition, horizontalTarget, ref horizontalVelocity, horizontalSmoothing));
        else
        {
            horizontalVelocity = Maths.DampedSpring(horizontalVelocity, 0, ref horizontalDecceleration, BrakeSmoothTime);
            MoveTo(horizontalPosition + horizontalVelocity * Clock.Delta);
            if (horizontalPosition < 0 || horizontalPosition > maxHorizontalPosition || MathF.Abs(horizontalVelocity) < MinRollSpeed) SelectAfterRoll();
        }
        if (!tapDeflect.wasTap) sounds.shiftVelocity = horizontalVelocity;
    }

    void SelectAfterRoll()
    {
        var document = FindClosestDocument(horizontalPosition);
        // If the strip has rolled away from the current document, the player wants to see the next document.
        if (document == currentDocument && document != null && MathF.Abs(horizontalPosition - document.horizontalPosition) > documentSnapping)
            document = FindNextDocumentInDirection(horizontalVelocity) ?? document;
        ViewDocument(document, false);
        horizontalSmoothing = RollSmoothTime;
    }

    ZiruvodoDocument FindClosestDocument(float position) => availableDocuments.MinBy(document => MathF.Abs(document.horizontalOrigin - position));

    ZiruvodoDocument FindNextDocumentInDirection(float direction) =>
        availableDocuments.ElementAtOrDefault(Array.IndexOf(availableDocuments, currentDocument) + (direction < 0 ? -1 : 1));

    ZiruvodoDocument FindDocumentUnderPointer() => Array.Find(availableDocuments, document => document.IsPointerOverDocument());
}
