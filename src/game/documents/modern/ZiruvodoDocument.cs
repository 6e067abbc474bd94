using Clv;

namespace Ziruvodo.Modern;

/// <summary>Something that one carries and can look at: it lies on the strip at a place of its own.</summary>
public abstract class ZiruvodoDocument : VexelBehavior
{
    const float offsetSmoothing = 0.1f;

    /// <summary>As notes and the story call it.</summary>
    public string documentName;
    /// <summary>Without one it is always there.</summary>
    public string documentCondition;
    /// <summary>Around it, on the strip and under the pointer.</summary>
    public float documentPadding;
    /// <summary>Half of the height that the picture shows while it lies in the middle, and while it is inspected.</summary>
    public float viewingScale = 1, inspectionScale = 1;

    public int documentIndex;
    public float horizontalOrigin;
    public float horizontalOffset, horizontalOffsetTarget, horizontalOffsetVel;
    public ZiruvodoViewer viewer;

    public ZiruvodoSounds sounds => viewer.sounds;
    public Camera viewerCamera => viewer.viewerCamera;
    public static TapDeflect tapDeflect => InputGlobal.tapDeflect;

    // ---- what the viewer tells

    /// <summary>Once, before anything else; the document may still be switched off.</summary>
    public abstract void Init();
    public abstract void StartViewing();
    public abstract void StopViewing();
    public abstract void EnterInspection();
    /// <summary>The reader drags away.</summary>
    public abstract void CancelInspection();
    /// <summary>The viewer fades.</summary>
    public virtual void UpdateRenderers() => Fade(node, viewer.alpha);
    public abstract void UpdateWhileVisible();
    public abstract void UpdateFontWeights();
    public abstract bool IsPointerOverDocument();
    /// <summary>Width and height on the strip.</summary>
    public abstract Vector2 GetDocumentSize();
    public abstract void PointerPress();
    public abstract void PointerUpdate();
    public abstract void PointerRelease();
    /// <summary>Whoever has it in his hand puts everything away.</summary>
    public virtual void LetGo() { }
    /// <summary>Buttons of a gamepad, while it is inspected.</summary>
    public virtual void Next() { }
    public virtual void Previous() { }

    // ---- its place

    public virtual float horizontalPosition => horizontalOrigin + horizontalOffset;
    public virtual void UpdateDocumentPlacement() => node.LocalPosition = node.LocalPosition with { X = horizontalPosition };

    /// <summary>Who reads a book has room around it.</summary>
    public virtual void UpdateHorizontalOffset()
    {
        var read = viewer.currentDocument;
        bool makesRoom = read != this && read is IIsolatable && viewer.IsInspectingDocument(read);
        horizontalOffsetTarget = makesRoom ? MathF.CopySign(viewerCamera.size * viewerCamera.aspect, documentIndex - read.documentIndex) : 0;
        horizontalOffset = Maths.DampedSpring(horizontalOffset, horizontalOffsetTarget, ref horizontalOffsetVel, offsetSmoothing);
        UpdateDocumentPlacement();
    }

    public virtual bool IsDocumentAvailable() =>
        string.IsNullOrEmpty(documentCondition) || ZiruvodoUtility.debug || GameStateManager.CheckCondition(documentCondition, false);

    public virtual void ExitInspection() => viewer.ExitInspection();

    // ---- what all of them need

    public virtual Vector3 GetLocalPointerPosition() => ToLocal(node);

    /// <summary>The pointer on the plane in which documents lie.</summary>
    protected Vector3 ToLocal(Node place)
    {
        var point = viewer.viewerCameraTransform.PointToWorld(new Vector3(viewer.GetLocalPointerPosition(), 0));
        return place.PointToLocal(point) with { Z = 0 };
    }

    /// <summary>Strokes are a little stronger on paper than on the screen.</summary>
    public virtual void SelectFontWeight(SdfText textMesh) => SelectFontWeight(textMesh, viewerCamera.size);

    /// <summary>As it should be where the picture shows half of this height.</summary>
    protected void SelectFontWeight(SdfText textMesh, float scale) =>
        textMesh.weight = FontStrokeUtility.GetClosestFontStroke(textMesh, viewerCamera, ModernSettings.viewportStrokeWidth / 1.5f * scale / viewerCamera.size).fontWeight;

    protected static void Fade(Node part, float alpha)
    {
        foreach (var renderer in part.GetAllInChildren<Renderer>()) renderer.tint = Colour.White.Faded(alpha);
    }
}
