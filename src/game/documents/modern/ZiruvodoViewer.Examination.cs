/*
 * Lets the player zoom and pan over a document while a mouse button or two fingers are held, then
 * returns the camera to its place. UpdateExamination runs once per visible frame, after the strip
 * has moved: the mouse and touch methods store a pointer position and a target scale, the camera
 * then pans or centres, and GetNextScale chooses the size that SetCameraSize applies.
 * InitExamination must run before the first document is viewed, because it resets the scale.
 */
using Clv;

namespace Ziruvodo.Modern;

// A closer look at a document, with the right mouse button or two fingers.
public partial class ZiruvodoViewer
{
    const float SmoothTime = 0.1f, ScaleSmoothTime = 0.3f;
    const float WheelStep = 0.1f;
    /// <summary>Width of the zone along a document's edges in which the camera slows down.</summary>
    const float EdgeWidth = 0.25f;
    /// <summary>On screens with a smaller aspect ratio, the camera shows more of the height, so that it shows the same width.</summary>
    const float MinAspect = 1.36f;

    public bool isExamining;
    float defaultMouseScale = 0.5f, examineMinScale = 0.25f, examineMaxScale = 1;
    float examineScale, examineScaleTarget, examineScaleVelocity, examineScaleLast, examineScaleInitial;
    float examineTouchMagnitude, examineTouchMagnitudeInitial;
    /// <summary>
    /// Measured from the centre of the screen in half screen heights, so multiplying by the
    /// camera's size gives a distance on the documents' plane.
    /// </summary>
    Vector2 examinePosition, examinePositionLast, examinePositionInitial;
    Vector2 examineCameraPositionVelocity, examineDocumentSize;
    bool examineEngaged, examineEngagedLast;
    float orthographicSizeLast;

    void InitExamination()
    {
        currentViewportScale = defaultViewportScale;
        SetExamineScaleLimits();
        examineScale = examineScaleInitial = examineScaleTarget = defaultViewportScale;
        SetCameraSize(defaultViewportScale);
    }

    /// <summary>
    /// A viewport scale of 1 gives a range of 0.25 to 1, with 0.5 as the mouse's first target.
    /// </summary>
    void SetExamineScaleLimits() => (examineMaxScale, defaultMouseScale, examineMinScale) = (currentViewportScale, currentViewportScale / 2, currentViewportScale / 4);

    /// <summary>
    /// An aspect ratio of 0.68 gives 1.36 / 0.68 = 2, so the camera shows twice the height. From
    /// 1.36 upwards the factor is 1.
    /// </summary>
    internal float aspectFactor => MathF.Max(MinAspect / viewerCamera.aspect, 1);

    void SetCameraSize(float scale)
    {
        viewerCamera.size = scale * aspectFactor;
        backgroundFill.LocalScale = new Vector3(viewerCamera.size * MathF.Max(viewerCamera.aspect, 1));
    }

    void UpdateExamination()
    {
        examineEngaged = false;
        if (Cursor.enabled) ExamineByMouse();
        if (Touches.enabled) ExamineByTouch();

        // On the first frame, examinePositionLast still holds the place where the previous
        // examination ended, so panning must wait for the second. The frame of release only resets
        // the target scale; centring starts one frame later.
        if (examineEngaged && !examineEngagedLast) BeginExamination();
        else if (examineEngaged) PanCamera();
        else if (examineEngagedLast) examineScaleTarget = currentViewportScale;
        else
        {
            isExamining = false;
            CentreCamera();
        }
        // Stored before the scale changes, so that the next PanCamera can compensate for the zoom
        // step made below.
        examineScaleLast = examineScale;
        examinePositionLast = examinePosition;
        SetCameraSize(examineScale = GetNextScale());
        examineEngagedLast = examineEngaged;
    }

    void ExamineByMouse()
    {
        if (!_isOpened || !InputHelp.GetMouseButton(2)) return;
        examineEngaged = true;
        SetExamineScaleLimits();
        examinePosition = (2 * Cursor.position - Vector2.One) * new Vector2(viewerCamera.aspect, 1);
        if (!examineEngagedLast)
        {
            examineScaleVelocity = 0;
            // Zooms in to the default, but keeps the present scale if the camera is already
            // closer.
            examineScaleTarget = MathF.Min(examineScale, defaultMouseScale);
        }
        examineScaleTarget -= Math.Clamp(InputGlobal.scrollDelta, -1, 1) * WheelStep * examineScale;
        examineScaleTarget = Math.Clamp(examineScaleTarget, examineMinScale, examineMaxScale);
    }

    void ExamineByTouch()
    {
        if (!_isOpened || Touches.touchCount != 2 || Touches.pressed || Devices.Touches.Count < 2) return;
        examineEngaged = true;
        SetExamineScaleLimits();
        var screen = new Vector2(Devices.Display.Width, Devices.Display.Height);
        Vector2 a = Devices.Touches[0].Position / screen, b = Devices.Touches[1].Position / screen, aspectScale = new(viewerCamera.aspect, 1);
        examinePosition = (a + b - Vector2.One) * aspectScale;
        examineTouchMagnitude = MathF.Max(((a - b) * aspectScale).Length(), 0.001f);
        if (!examineEngagedLast)
        {
            examineTouchMagnitudeInitial = examineTouchMagnitude;
            examineScaleInitial = examineScaleTarget = examineScale;
        }
        // Spreading the fingers to twice their initial distance halves the scale, which doubles
        // the size of the document on the screen.
        examineScaleTarget = Math.Clamp(examineScaleInitial * examineTouchMagnitudeInitial / examineTouchMagnitude, examineMinScale, examineMaxScale);
    }

    void BeginExamination()
    {
        isExamining = true;
        examineDocumentSize = currentDocument?.GetDocumentSize() ?? Vector2.One;
        examinePositionInitial = examinePosition;
    }

    /// <summary>Moves the camera so that the document follows the pointer, or two fingers.</summary>
    void PanCamera()
    {
        var cameraPosition = viewerCameraTransform.LocalPosition;
        var position = new Vector2(cameraPosition.X, cameraPosition.Y);
        var movement = examinePositionLast - examinePosition;
        var halfSize = examineDocumentSize / 2;
        movement *= new Vector2(GetEdgeSpeedFactor(position.X + movement.X * viewerCamera.size, halfSize.X), GetEdgeSpeedFactor(position.Y + movement.Y * viewerCamera.size, halfSize.Y));
        // The second term keeps the point under the pointer in place during a zoom. With the
        // pointer at 0.5 and an aspect factor of 1, going from scale 1 to 0.9 moves the camera by
        // 0.5 * 0.1 = 0.05.
        position += (movement * examineScale + examinePositionInitial * (examineScaleLast - examineScale)) * aspectFactor;
        examinePositionInitial -= movement;
        viewerCameraTransform.LocalPosition = new Vector3(Vector2.Clamp(position, -halfSize, halfSize), cameraPosition.Z);

        static float GetEdgeSpeedFactor(float coordinate, float halfSize)
        {
            // With a half size of 1, the slow zone starts at 0.75. A coordinate of 0.875 is
            // halfway through it and gives a factor of 0.5; from 1 on, 0.001 remains.
            float edgeWidth = MathF.Min(halfSize, EdgeWidth), edgeFraction = (MathF.Abs(coordinate) - MathF.Max(halfSize - edgeWidth, 0)) / edgeWidth;
            return edgeFraction < 0 ? 1 : MathF.Max(1 - MathF.Min(edgeFraction, 1), 0.001f);
        }
    }

    void CentreCamera()
    {
        var position = viewerCameraTransform.LocalPosition;
        position.X = Maths.DampedSpring(position.X, 0, ref examineCameraPositionVelocity.X, SmoothTime);
        position.Y = Maths.DampedSpring(position.Y, 0, ref examineCameraPositionVelocity.Y, SmoothTime);
        viewerCameraTransform.LocalPosition = position;
    }

    float GetNextScale()
    {
        if (isExamining) return Spring(examineScaleTarget, SmoothTime);
        if (!syncViewportScale) return Spring(currentViewportScale, ScaleSmoothTime);
        if (MathF.Abs(horizontalVelocity) < 0.001f) syncViewportScale = false;
        // Ties the zoom to the strip's progress: from a marked scale of 2 to a scale of 1, with a
        // quarter of the marked distance left, the result is 1 + 1 * 0.25 = 1.25.
        float remaining = MathF.Abs(horizontalPosition - (currentDocument?.horizontalOrigin ?? 0)) / markHorizontalDistance;
        return currentViewportScale + (markViewportScale - currentViewportScale) * Math.Clamp(remaining, 0, 1);

        float Spring(float target, float time) => Maths.DampedSpring(examineScale, target, ref examineScaleVelocity, time);
    }
}
