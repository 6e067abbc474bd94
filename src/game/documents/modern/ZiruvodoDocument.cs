using Clv;

namespace Ziruvodo.Modern;

/// <summary>A document in the Modern viewer, with its own position in the strip.</summary>
public abstract class ZiruvodoDocument : VexelBehavior
{
    const float OffsetSmoothTime = 0.1f;

    /// <summary>Name of the document in notes and variables.</summary>
    public string documentName;
    /// <summary>The document is available while this condition is met. Empty: always.</summary>
    public string documentCondition;
    /// <summary>Margin around the document, which separates it from its neighbours and still reacts to the pointer.</summary>
    public float documentPadding;
    /// <summary>Half of the height that the camera shows on a wide screen, while the document is centred and while the player inspects it.</summary>
    public float viewingScale = 1, inspectionScale = 1;

    public int documentIndex;
    public float horizontalOrigin;
    public float horizontalOffset, horizontalOffsetTarget, horizontalOffsetVel;
    public ZiruvodoViewer viewer;

    public ZiruvodoSounds sounds => viewer.sounds;
    public Camera viewerCamera => viewer.viewerCamera;
    public static TapDeflect tapDeflect => InputGlobal.tapDeflect;

    // ---- viewer callbacks

    /// <summary>Called once, before all other methods. The document may still be inactive.</summary>
    public abstract void Init();
    public abstract void StartViewing();
    public abstract void StopViewing();
    public abstract void EnterInspection();
    public abstract void CancelInspection();
    /// <summary>Applies the viewer's <see cref="ZiruvodoViewer.alpha"/>.</summary>
    public virtual void UpdateRenderers() => Fade(node, viewer.alpha);
    public abstract void UpdateWhileVisible();
    public abstract void UpdateFontWeights();
    public abstract bool IsPointerOverDocument();
    /// <summary>Returns the width and height in the strip, including the margin.</summary>
    public abstract Vector2 GetDocumentSize();
    public abstract void PointerPress();
    public abstract void PointerUpdate();
    public abstract void PointerRelease();
    /// <summary>Ends a drag early, for example because the viewer closes.</summary>
    public virtual void EndDrag() { }
    /// <summary>Called for gamepad input while the player inspects the document.</summary>
    public virtual void Next() { }
    public virtual void Previous() { }

    // ---- position

    public virtual float horizontalPosition => horizontalOrigin + horizontalOffset;
    public virtual void UpdateDocumentPlacement() => node.LocalPosition = node.LocalPosition with { X = horizontalPosition };

    /// <summary>Moves the document off the screen while the player inspects another document that is <see cref="IIsolatable"/>.</summary>
    public virtual void UpdateHorizontalOffset()
    {
        var current = viewer.currentDocument;
        bool movesAside = current != this && current is IIsolatable && viewer.IsInspectingDocument(current);
        horizontalOffsetTarget = movesAside ? MathF.CopySign(viewerCamera.size * viewerCamera.aspect, documentIndex - current.documentIndex) : 0;
        horizontalOffset = Maths.DampedSpring(horizontalOffset, horizontalOffsetTarget, ref horizontalOffsetVel, OffsetSmoothTime);
        UpdateDocumentPlacement();
    }

    public virtual bool IsDocumentAvailable() =>
        string.IsNullOrEmpty(documentCondition) || ZiruvodoUtility.debug || GameStateManager.CheckCondition(documentCondition, false);

    public virtual void ExitInspection() => viewer.ExitInspection();

    // ---- helpers

    public virtual Vector3 GetLocalPointerPosition() => GetPointerRelativeTo(node);

    /// <summary>Returns the pointer's position on the plane of the documents, in the node's space.</summary>
    protected Vector3 GetPointerRelativeTo(Node space)
    {
        var point = viewer.viewerCameraTransform.PointToWorld(new Vector3(viewer.GetLocalPointerPosition(), 0));
        return space.PointToLocal(point) with { Z = 0 };
    }

    /// <summary>Selects the font weight. Strokes are thinner on paper than in the rest of the interface.</summary>
    public virtual void SelectFontWeight(SdfText textMesh) => SelectFontWeight(textMesh, viewerCamera.size);

    /// <summary>Selects the font weight for a camera that shows twice <paramref name="scale"/> in height.</summary>
    protected void SelectFontWeight(SdfText textMesh, float scale) =>
        textMesh.weight = FontStrokeUtility.GetClosestFontStroke(textMesh, viewerCamera, ModernSettings.viewportStrokeWidth / 1.5f * scale / viewerCamera.size).fontWeight;

    protected static void Fade(Node part, float alpha)
    {
        foreach (var renderer in part.GetAllInChildren<Renderer>()) renderer.tint = Colour.White.Faded(alpha);
    }
}
