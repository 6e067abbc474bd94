using Clv;

namespace Ziruvodo.Modern;

// Mouse, touch and gamepad input.
public partial class ZiruvodoViewer
{
    /// <summary>Maximum duration of a flick, in seconds.</summary>
    const float MaxFlickDuration = 0.2f;

    bool pointerEngaged, pointerStartedOverDocument, isSwitchingDocuments;
    /// <summary>Whether <see cref="tapDeflect"/> has yet to report this press. When the player changes from mouse to touch, it does so one frame later.</summary>
    bool isPressUnreported;

    void OnPointerPress_Background()
    {
        if (Cursor.enabled) PointerPress();
    }

    void OnPointerRelease_Background()
    {
        if (Cursor.enabled) PointerRelease();
    }

    /// <summary>Returns the pointer's position on the plane of the documents, relative to the centre of the screen. Reads it from the device, because a finger that has just come down does not move the pointer yet.</summary>
    public Vector2 GetLocalPointerPosition()
    {
        var viewportPoint = Pointer.current.Position / new Vector2(Devices.Display.Width, Devices.Display.Height);
        return (2 * viewportPoint - Vector2.One) * new Vector2(viewerCamera.aspect, 1) * viewerCamera.size;
    }

    void FollowPointer()
    {
        if (!pointerEngaged) return;
        if (isPressUnreported && tapDeflect.wasStartedThisFrame) PointerPress();
        bool isInterrupted = Layer.IsPresent(Layer.SystemUI) || Touches.enabled && Touches.touchPeak >= 2 && !isInspectingDocument;
        if (isInterrupted) PointerRelease();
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
        isPressUnreported = !tapDeflect.wasStartedThisFrame;
    }

    void PointerUpdate()
    {
        if (isSwitchingDocuments) DragStrip();
        if (isInspectingDocument) currentDocument.PointerUpdate();
    }

    /// <summary>Moves the strip of documents with the pointer, and less and less beyond its ends. After a short distance, also puts down the document that the player is reading.</summary>
    void DragStrip()
    {
        float size = viewerCamera.size, movement = tapDeflect.deflectDeltaRelative.X * size, wantedPosition = horizontalPosition - movement;
        float overshoot = MathF.Max(MathF.Max(-wantedPosition, wantedPosition - maxHorizontalPosition), 0);
        horizontalTarget -= movement * (1 - MathF.Min(overshoot, 1));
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
        bool hasReleasedStrip = isSwitchingDocuments && tapDeflect.wasEndedThisFrame;
        isSwitchingDocuments = false;
        if (hasReleasedStrip)
        {
            float velocity = GetReleaseVelocity();
            // A document that this tap has opened must not react to the same tap.
            if (!isInspectingDocument && ReleaseStrip(velocity)) return;
            horizontalTarget = currentDocument?.horizontalOrigin ?? 0;
            horizontalVelocity = velocity;
        }
        if (isInspectingDocument) currentDocument.PointerRelease();
    }

    /// <summary>Selects or opens a document, closes the viewer, or lets the strip roll on, when the player releases it. Returns whether a document has been opened.</summary>
    bool ReleaseStrip(float velocity)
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
                // Another document moves under the pointer.
                DoubleClicks.IgnoreSecondPress();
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

    /// <summary>Returns the speed of the strip after a drag. A flick is up to twice as fast as the pointer.</summary>
    float GetReleaseVelocity()
    {
        if (tapDeflect.wasTap) return 0;
        float phase = 2 * (1 - MathF.Min(tapDeflect.pressDuration / MaxFlickDuration, 1)) - 1;
        return -tapDeflect.deflectVelocity.X * viewerCamera.size * (1 + Math.Clamp(1 - phase * phase, 0, 1));
    }

    // ---- gamepad

    void OnGamepadSelect(Vector2 direction) => OnGamepadCycle(direction.X);
    void OnGamepadScroll(Vector2 direction) => OnGamepadCycle(direction.X);

    /// <summary>Books follow the reading direction. The strip always goes from left to right.</summary>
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
