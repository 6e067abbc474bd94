using Clv;

namespace Ziruvodo.Modern;

// Mouse, finger and gamepad.
public partial class ZiruvodoViewer
{
    /// <summary>Up to this many seconds a drag is a flick.</summary>
    const float flickSeconds = 0.2f;

    bool pointerEngaged, pointerStartedOverDocument, isSwitchingDocuments;
    /// <summary>A finger that takes over from a mouse is followed from the next frame on only.</summary>
    bool pressIsNew;

    void OnPointerPress_Background()
    {
        if (Cursor.enabled) PointerPress();
    }

    void OnPointerRelease_Background()
    {
        if (Cursor.enabled) PointerRelease();
    }

    /// <summary>On the plane of the documents, from the middle of the picture. The device itself knows best: a finger that has just come down is no pointer yet.</summary>
    public Vector2 GetLocalPointerPosition()
    {
        var share = Pointer.current.position / new Vector2(Devices.Display.Width, Devices.Display.Height);
        return (2 * share - Vector2.One) * new Vector2(viewerCamera.aspect, 1) * viewerCamera.size;
    }

    void FollowPointer()
    {
        if (!pointerEngaged) return;
        if (pressIsNew && tapDeflect.wasStartedThisFrame) PointerPress();
        bool interrupted = Layer.IsPresent(Layer.SystemUI) || Touches.enabled && Touches.touchPeak >= 2 && !isInspectingDocument;
        if (interrupted) PointerRelease();
        else PointerUpdate();
    }

    void PointerPress()
    {
        if (!_isOpened || Layer.IsPresent(Layer.SystemUI)) return;
        pointerStartedOverDocument = isInspectingDocument && currentDocument.IsPointerOverDocument();
        if (tapDeflect.wasStartedThisFrame && !pointerStartedOverDocument)
        {
            syncViewportScale = false;
            isSwitchingDocuments = true;
            horizontalTarget = horizontalPosition;
            horizontalVelocity = 0;
        }
        if (isInspectingDocument) currentDocument.PointerPress();
        sounds.shiftVelocity = 0;
        pointerEngaged = true;
        pressIsNew = !tapDeflect.wasStartedThisFrame;
    }

    void PointerUpdate()
    {
        if (isSwitchingDocuments) DragStrip();
        if (isInspectingDocument) currentDocument.PointerUpdate();
    }

    /// <summary>The strip follows the finger, less and less beyond its ends.</summary>
    void DragStrip()
    {
        float size = viewerCamera.size, way = tapDeflect.deflectDeltaRelative.X * size, wished = horizontalPosition - way;
        float beyond = MathF.Max(MathF.Max(-wished, wished - maxHorizontalPosition), 0);
        horizontalTarget -= way * (1 - MathF.Min(beyond, 1));
        MoveTo(horizontalTarget);
        sounds.shiftVelocity = tapDeflect.deflectVelocityRaw.X * 0.5f * size;
        if (MathF.Abs(tapDeflect.deflectDeltaAbsolute.X) * size <= documentSnapping) return;
        if (isInspectingDocument) currentDocument.CancelInspection();
        isViewingDocument = false;
        currentViewportScale = defaultViewportScale;
    }

    void PointerRelease()
    {
        if (!pointerEngaged) return;
        pointerEngaged = false;
        bool leftStrip = isSwitchingDocuments && tapDeflect.wasEndedThisFrame;
        isSwitchingDocuments = false;
        if (leftStrip)
        {
            float velocity = ExitVelocity();
            // Whatever has been opened knows nothing of this tap.
            if (!isInspectingDocument && LetGo(velocity)) return;
            horizontalTarget = currentDocument?.horizontalOrigin ?? 0;
            horizontalVelocity = velocity;
        }
        if (isInspectingDocument) currentDocument.PointerRelease();
    }

    /// <summary>Tells whether a document has been opened.</summary>
    bool LetGo(float velocity)
    {
        if (tapDeflect.wasTap)
        {
            var document = FindDocumentUnderPointer();
            if (document != null && document == currentDocument && isViewingDocument)
            {
                InspectDocument(document);
                return true;
            }
            if (document != null)
            {
                ViewDocument(document, false);
                sounds.PlayShiftSound();
            }
            else if (Pointer.raycaster == raycaster) Close();
        }
        else if (velocity != 0)
        {
            horizontalDecceleration = 0;
            isViewingDocument = false;
            currentViewportScale = defaultViewportScale;
        }
        else ViewDocument(FindClosestDocument(horizontalPosition), false);
        MarkViewportChange();
        return false;
    }

    /// <summary>A flick goes up to twice as fast as the finger that gave it.</summary>
    float ExitVelocity()
    {
        if (tapDeflect.wasTap) return 0;
        float share = 2 * (1 - MathF.Min(tapDeflect.pressDuration / flickSeconds, 1)) - 1;
        return -tapDeflect.deflectVelocity.X * viewerCamera.size * (1 + Math.Clamp(1 - share * share, 0, 1));
    }

    // ---- buttons

    void OnGamepadSelect(Vector2 direction) => OnGamepadCycle(direction.X);
    void OnGamepadScroll(Vector2 direction) => OnGamepadCycle(direction.X);

    /// <summary>Books are read towards their own end, everything else lies from left to right.</summary>
    void OnGamepadCycle(float direction)
    {
        if (direction == 0 || currentDocument == null) return;
        if (!isInspectingDocument)
        {
            if (FindNextDocumentInDirection(direction) is not { } next) return;
            ViewDocument(next, false);
            sounds.PlayShiftSound();
        }
        else if (direction > 0 != LocManager.main.isRightToLeftLanguage) currentDocument.Next();
        else currentDocument.Previous();
    }

    void OnGamepadAction()
    {
        if (isInspectingDocument) currentDocument.Next();
        else if (currentDocument != null) InspectDocument(currentDocument);
    }

    void OnGamepadCancel()
    {
        if (isInspectingDocument) currentDocument.CancelInspection();
        else Close();
    }
}
