namespace Clv.UI.Modern;

/// <summary>Shows at the upper and lower edge of a scroll view that there is more beyond.</summary>
public class OverflowIndicator : Behaviour
{
    public static float defaultOverflowThreshold = 0.01f;
    public static float defaultFadeHeight = 0.25f;
    public static float defaultFadeAlpha = 0.8f;
    public static float defaultFadeFactor = 1;

    public bool useFadeMode;
    public ScrollView scrollRect;
    public Action onActionAbove = delegate { };
    public Action onActionBelow = delegate { };
    public Rectangle rectTransform;
    public Edge above, below;
    public Vector4 margin;
    public float overflowThreshold = defaultOverflowThreshold;
    public float scrollMargin;
    public float fadeFactor = defaultFadeFactor, fadeHeight = defaultFadeHeight, fadeAlpha = defaultFadeAlpha;
    public bool initialized, isVisible, alwaysMask, disableMask;
    public bool updateOverflow = true;

    public void Init() { }
    public void UpdateIndicators() { }
    public void SetVisibleState(bool state, bool immediate) { }
    public void SetImmediateMask() { }
    public void SetMargin(Vector4 margin) { }
    public void SetMarginFromWindowPadding(Vector4 padding) { }
    public void UpdateTextMeshes() { }
    public void UpdateFadeHeights() { }
    public void SetupFadeRendering() { }

    public class Edge
    {
        public Action onOverflowStarted = delegate { };
        public Action onOverflowEnded = delegate { };
        public OverflowIndicator indicator;
        public Rectangle rectTransform, rectTransformFade, rectTransformMask, rectTransformBar, rectTransformPill, rectTransformAction;
        public float direction;
        public float overflow, overflowRaw;
        public bool isVisible, isMomentary, hasOverflow;

        public void SetVisibleState(bool state, bool immediate) { }
        public void SetImmediateMask() { }
        public void Update(bool immediate) { }
        public float GetMaxHeight() => 0;
        public void UpdateTextMesh() { }
        public void UpdateFadeHeight() { }
        public void SetMaskEnabled(bool state) { }
        public void SetFadeAlpha(float alpha) { }
        public void SetBarAlpha(float alpha) { }
        public void SetBarDilate(float dilate) { }
        public void SetBarHeight(float height) { }
        public void Clear() { }
        public void Pulse() { }
    }
}
