namespace Clv;

/// <summary>Lets the player zoom with two fingers or the right mouse button. The zoom ends on release, unless a pinch was held still.</summary>
public partial class Zoom : VexelBehavior
{
    public static Zoom main;
    /// <summary>Allows panning with one finger even if the zoom is not <see cref="locked"/>, and zooming during a press.</summary>
    public static bool useSingleTouch;
    public static bool allowSceneInteraction;
    public static bool exitLockedModeOnTap;
    public static float epsilon = 0.001f, defaultMouseScale = 0.5f, panLimit = 0.25f;
    public static float zoomLimitMin = 0.25f, zoomLimitMax = 1.25f, zoomThreshold = 0.25f;
    static bool _isEnabled;

    /// <summary>Low, so that the player's zoom applies to the result of all other transforms.</summary>
    const int TransformOrder = -100;
    /// <summary>Relative change of the zoom for each step of the scroll wheel.</summary>
    const float WheelSpeed = 0.1f;
    /// <summary>Smoothing time of the zoom with the mouse, in seconds.</summary>
    const float MouseSmoothTime = 0.1f;
    /// <summary>Smoothing time of the return to the full image, in seconds.</summary>
    const float ReturnSmoothTime = 0.5f;
    /// <summary>Smoothing time of a locked image's movement to its final position, in seconds.</summary>
    const float GlideSmoothTime = 0.25f;
    /// <summary>Finger speed above which a locked image continues to move, in half screen heights per second.</summary>
    const float FlickSpeed = 0.5f;

    public Action onPostUpdate = () => { };
    public Viewbox viewbox;
    public ViewboxTransform trs;
    /// <summary>Whether the image is shown without the player's zoom.</summary>
    public bool idle;
    public bool engaged;
    /// <summary>Whether the zoom stays after the fingers were lifted.</summary>
    public bool locked;

    bool engagedLast;
    Vector2 center, centerLast, centerDelta, centerLocked, centerVelocity, positionStart, positionEnd;
    float diameter, diameterLast, diameterDelta;
    float offset, offsetStart, offsetVelocity, scaleEnd, scaleTarget, scaleVelocity, scaleLocked;
    int touchCountLast;

    public static bool isEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            if (value) Install();
        }
    }
    public static bool inLockedMode => main.Exists() && main.locked;

    public static void Install()
    {
        if (main.Exists() || ViewboxUtility.GetViewbox() is not { } viewbox) return;
        main = new Node("_Zoom").Add<Zoom>();
        main.Init(viewbox);
    }

    /// <summary>Restores the defaults.</summary>
    public static void Reset()
    {
        _isEnabled = exitLockedModeOnTap = true;
        useSingleTouch = allowSceneInteraction = false;
    }

    /// <summary>Converts an area of the screen, from 0 to 1, to where it would be without the player's zoom.</summary>
    public static Rect GetUnzoomedRect(Rect zoomedRect)
    {
        return main.Exists() && !main.idle ? Rect.Between(Unzoom(zoomedRect.Min), Unzoom(zoomedRect.Max)) : zoomedRect;

        static Vector2 Unzoom(Vector2 p) => ViewboxUtility.ToViewportCoords(main.trs.ToParent(ViewboxUtility.ToViewboxCoords(p)));
    }

    public void Init(Viewbox viewbox)
    {
        this.viewbox = viewbox;
        trs = viewbox.AddTransform("Zoom", TransformOrder);
        trs.color = ColorTheme.viewboxUser;
        idle = true;
    }

    /// <summary>Returns the distance between the first two fingers, in half screen heights.</summary>
    public static float GetTouchDelta() => Devices.Touches.Count < 2 ? 0 : Vector2.Distance(GetFingerPosition(0), GetFingerPosition(1));

    static Vector2 GetFingerPosition(int i) => PixelToViewbox(Devices.Touches[i].Position);
    static Vector2 PixelToViewbox(Vector2 pixel) => ViewboxUtility.ToViewboxCoords(pixel / new Vector2(Devices.Display.Width, Devices.Display.Height));

    public static float ApplyTouchDeltaToScale(float touchDelta, float scale) => scale - touchDelta * scale * GetScaleFactor(scale);

    /// <summary>Slows the zoom down near its minimum and maximum.</summary>
    public static float GetScaleFactor(float currentScale) =>
        Math.Clamp((zoomLimitMax - currentScale) / zoomThreshold, 0, 1) * Math.Clamp((currentScale - zoomLimitMin) / zoomThreshold, 0, 1);

    protected override void Update()
    {
        bool canEngage = isEnabled && !Layer.IsPresent(Layer.SystemUI);
        // With neither mouse nor touch in use, such as after a change to the gamepad, the gesture ends.
        engaged = false;
        if (Cursor.enabled) UpdateFromMouse(canEngage);
        if (Touches.enabled) UpdateFromTouch(canEngage);
        if (GameStateManager.paused) engaged = false;

        if (engaged)
        {
            centerDelta = center - centerLast;
            centerLast = center;
            diameterDelta = diameter - diameterLast;
            diameterLast = diameter;
            if (Touches.enabled) CheckLock();
            if (engagedLast) UpdateGesture();
            else StartGesture();
        }
        else if (engagedLast) Release();
        else if (locked) UpdateLocked();
        else if (!idle) Return();
        engagedLast = engaged;
        onPostUpdate();
    }

    void UpdateFromMouse(bool canEngage)
    {
        engaged = canEngage && InputHelp.GetMouseButton(2);
        if (!engaged) return;
        center = PixelToViewbox(Devices.Mouse.Position);
        if (!engagedLast)
        {
            scaleVelocity = 0;
            scaleTarget = MathF.Min(trs.scale, defaultMouseScale);
        }
        scaleTarget = Math.Clamp(scaleTarget - InputGlobal.scrollDelta * WheelSpeed * trs.scale, zoomLimitMin, zoomLimitMax);
        if (engagedLast) trs.scale = Maths.DampedSpring(trs.scale, scaleTarget, ref scaleVelocity, MouseSmoothTime);
    }

    void UpdateFromTouch(bool canEngage)
    {
        int count = Touches.touchCount;
        bool acceptsOneFinger = (useSingleTouch || locked) && Touches.touchPeak <= 1;
        engaged = acceptsOneFinger ? count >= 1 : count == 2 && (useSingleTouch || !Touches.pressed);
        engaged &= canEngage && Devices.Touches.Count >= count;
        if (engaged)
        {
            if (count == 1)
            {
                center = GetFingerPosition(0);
                diameter = locked ? diameterAverage : 1;
            }
            else
            {
                center = (GetFingerPosition(0) + GetFingerPosition(1)) / 2;
                diameter = GetTouchDelta();
            }
            // A second finger must not make the image jump.
            if (count > touchCountLast && touchCountLast == 1)
            {
                centerLast = center;
                diameterLast = diameter;
            }
        }
        touchCountLast = count;
    }

    void StartGesture()
    {
        idle = false;
        trs.SetPivotLocal(center);
        ResetAverageDiameter();
    }

    /// <summary>Moves the image with the fingers or the mouse, and zooms with the fingers. It moves more slowly near its edges.</summary>
    void UpdateGesture()
    {
        trs.scale = ApplyTouchDeltaToScale(diameterDelta, trs.scale);
        var maxOffset = MaxPanOffset;
        var panPosition = trs.center;
        var panFactor = Vector2.Clamp(new Vector2(panLimit) - Vector2.Abs(panPosition) + maxOffset, Vector2.Zero, Vector2.One);
        trs.center = panPosition - centerDelta * panFactor * trs.scale;
        trs.SetPivotLocal(center);
    }

    /// <summary>How far the centre can move while the image still fills the screen.</summary>
    Vector2 MaxPanOffset => MathF.Max(0, 1 - trs.scale) * new Vector2(viewbox.aspect, 1);

    void Release()
    {
        if (locked)
        {
            bool isFlicked = InputGlobal.tapDeflect.deflectVelocity.Length() >= FlickSpeed;
            centerVelocity = isFlicked ? centerDelta * trs.scale / Clock.RealDelta * -0.5f : default;
            var maxOffset = MaxPanOffset;
            centerLocked = Vector2.Clamp(trs.center + centerVelocity * 0.5f, -maxOffset, maxOffset);
            scaleLocked = trs.scale;
            return;
        }
        positionEnd = trs.pivot;
        positionStart = trs.position;
        scaleEnd = trs.scale;
        offsetVelocity = 0;
        offset = offsetStart = MathF.Max(Vector2.Distance(positionStart, positionEnd), MathF.Abs(1 - trs.scale));
    }

    void Return()
    {
        offset = Maths.DampedSpring(offset, 0, ref offsetVelocity, ReturnSmoothTime);
        if (offset < epsilon)
        {
            idle = true;
            offset = offsetVelocity = 0;
            trs.Reset();
            return;
        }
        float remainingFraction = Math.Clamp(offset / offsetStart, 0, 1);
        trs.scale = 1 + remainingFraction * (scaleEnd - 1);
        trs.position = Vector2.Lerp(positionEnd, positionStart, remainingFraction);
    }
}
