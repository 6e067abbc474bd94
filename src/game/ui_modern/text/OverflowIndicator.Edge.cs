/*
 * Animates one end of a scroll view's overflow display. The indicator sets overflow and
 * overflowRaw and then calls Update, which finds the start and end of overflow by comparison with
 * the previous call and moves alpha and height towards 0 or 1. Mask, press area and clipping of
 * the text change together through SetMaskHeight and ClipAtMask. The bar's alpha and dilation are
 * kept in fields, because its materials can be replaced by a new layout.
 */
namespace Clv.UI.Modern;

public partial class OverflowIndicator
{
    /// <summary>One end of the view: a bar that slides in, a mask that hides the text behind the bar, and optionally a gradient.</summary>
    public class Edge
    {
        const string dilateProperty = "_FaceDilate", alphaProperty = "_Alpha";
        const float speed = 6, PulseSmoothTime = 0.2f, ShownDurationAfterScroll = 2;

        public Action onOverflowStarted = delegate { };
        public Action onOverflowEnded = delegate { };
        public readonly OverflowIndicator indicator;
        public readonly Rectangle rectTransform, rectTransformFade, rectTransformMask, rectTransformBar, rectTransformPill;
        /// <summary>The area to press, as high as the mask.</summary>
        public Rectangle rectTransformAction;
        public readonly Image imageMask, imageFade;
        public readonly SdfText textMeshBar, textMeshPill;
        /// <summary>-1 for the upper edge, 1 for the lower edge.</summary>
        public readonly float direction;
        /// <summary>
        /// overflow has the threshold taken off and stops at 0; overflowRaw has neither limit, can
        /// be negative and drives the gradient.
        /// </summary>
        public float overflow, overflowLast, overflowRaw;
        public float height, heightLast, maxHeight;
        public float pulse, pulseLast, pulseVelocity;
        /// <summary>
        /// alpha runs from 0 to 1, while barFade counts seconds down from 2 and dims the bar during
        /// the last one.
        /// </summary>
        public float alpha, alphaLast, barFade, barFadeLast;
        public bool isVisible = true;
        /// <summary>Whether the bar is only shown for a while after the text has scrolled towards this edge.</summary>
        public bool isMomentary;
        /// <summary>
        /// markImmediateMask keeps the mask at full height while the bar is still sliding in, until
        /// height reaches 1 or there proves to be no overflow.
        /// </summary>
        public bool hasOverflow, markPulse, markImmediateMask;
        float barAlpha, barDilate;

        public Edge(OverflowIndicator indicator, Node node, float direction)
        {
            this.indicator = indicator;
            this.direction = direction;
            rectTransform = node.Get<Rectangle>();
            rectTransformFade = node.Find("Fade").Get<Rectangle>();
            rectTransformMask = node.Find("Mask").Get<Rectangle>();
            rectTransformBar = node.Find("Bar").Get<Rectangle>();
            rectTransformPill = node.Find("Pill").Get<Rectangle>();
            imageFade = rectTransformFade.Get<Image>();
            imageMask = rectTransformMask.Get<Image>();
            textMeshBar = rectTransformBar.Get<SdfText>();
            textMeshPill = rectTransformPill.Get<SdfText>();
            // A new layout may replace the materials.
            textMeshBar.BeforeDrawn += _ => UpdateBarMaterials();
            rectTransformFade.node.IsActive = false;
            rectTransformMask.node.IsActive = false;
            SetBarAlpha(0);
            SetBarHeight(0);
            SetFadeAlpha(0);
        }

        /// <summary>
        /// Hiding clears the bar at once. Showing lets it slide in over the next updates, or
        /// completes the slide here if immediate is set and there is overflow.
        /// </summary>
        public void SetVisibleState(bool state, bool immediate)
        {
            isVisible = state;
            pulseVelocity = 0;
            if (state) Pulse();
            else Clear();
            if (immediate) Update(true);
        }

        /// <summary>
        /// Covers the edge before the bar has slid in, so that no text shows there meanwhile. If
        /// there is no overflow, Update takes the mask away again unless alwaysMask is set.
        /// </summary>
        public void SetImmediateMask()
        {
            markImmediateMask = true;
            SetMaskHeight(GetMaxHeight());
            SetMaskEnabled(true);
        }

        public void Update(bool immediate)
        {
            // Less overflow than last time means that the text has moved towards this edge, which
            // restarts the two seconds. An edge that is not momentary restarts them at every call.
            if (!isMomentary || overflow < overflowLast) barFade = ShownDurationAfterScroll;
            if (isMomentary) barFade = MathF.Max(barFade - Clock.Delta, 0);
            // The gradient grows with the hidden distance: with maxHeight 20 and fadeFactor 1, an
            // overflowRaw of 10 gives strength 0.5, and 20 or more gives 1.
            if (indicator.useFadeMode) SetFadeAlpha(maxHeight > 0 ? Math.Clamp(overflowRaw / maxHeight / indicator.fadeFactor, 0, 1) : 0);
            UpdateOverflowState();
            UpdatePulse();
            // At speed 6 a full move takes a sixth of a second; a step of 1 covers the whole range
            // at once.
            float step = immediate ? 1 : speed * Clock.Delta;
            alpha = Move(alpha, hasOverflow && isVisible && barFade > 0.1f, step);
            height = Move(height, hasOverflow && isVisible, step);
            if (height != heightLast)
            {
                if (height == 1) markImmediateMask = false;
                SetBarHeight(height);
            }
            if (alpha != alphaLast || barFade != barFadeLast) SetBarAlpha(MathF.Min(alpha, 1) * MathF.Min(barFade, 1));
            (overflowLast, heightLast, pulseLast, alphaLast, barFadeLast) = (overflow, height, pulse, alpha, barFade);
        }

        static float Move(float value, bool isOn, float step) => isOn ? MathF.Min(value + step, 1) : MathF.Max(value - step, 0);

        void UpdateOverflowState()
        {
            // Comparing with exactly 0 works because the indicator clamps small overflow to 0. The
            // events fire once per change, after hasOverflow and the mask are set.
            if (overflow > 0 && overflowLast == 0)
            {
                hasOverflow = true;
                SetMaskEnabled(true);
                pulseVelocity = 0;
                Pulse();
                onOverflowStarted();
            }
            else if (overflow == 0 && overflowLast > 0)
            {
                hasOverflow = false;
                SetMaskEnabled(false);
                onOverflowEnded();
            }
            // Nothing extends beyond the edge: uncover the text there, so that it can be read and clicked.
            else if (overflow == 0 && markImmediateMask)
            {
                markImmediateMask = false;
                SetBarHeight(height);
                SetMaskEnabled(false);
            }
        }

        void UpdatePulse()
        {
            if (markPulse)
            {
                pulse = Maths.DampedSpring(pulse, 0, ref pulseVelocity, PulseSmoothTime);
                if (pulse < 0.01f)
                {
                    pulse = 0;
                    markPulse = false;
                }
            }
            if (pulse != pulseLast) SetBarDilate(pulse);
        }

        public float GetMaxHeight()
        {
            float marginHeight = direction < 0 ? indicator.margin.Y : indicator.margin.W;
            return marginHeight != 0 ? marginHeight : textMeshBar.GetPreferredSize().Y;
        }

        public void UpdateTextMesh()
        {
            textMeshBar.size = ModernSettings.uiFontSize;
            textMeshBar.weight = FontStrokeUtility.GetClosestFontStroke(textMeshBar, ModernSettings.viewportStrokeWidth).fontWeight;
            textMeshBar.margin = new Vector4(indicator.margin.X, 0, indicator.margin.Z, 0);
            textMeshPill.size = textMeshBar.size;
            textMeshPill.weight = textMeshBar.weight;
            textMeshPill.margin = textMeshBar.margin;
        }

        public void UpdateFadeHeight() => SetHeight(rectTransformFade, indicator.rectTransform.Size.Y * indicator.fadeHeight);

        internal void SetupFadeRendering()
        {
            rectTransformFade.node.IsActive = true;
            rectTransformMask.node.SiblingIndex = 1;
            imageMask.colour = Colour.Black;
        }

        public void SetMaskEnabled(bool state)
        {
            // disableMask wins over alwaysMask, and alwaysMask keeps the mask on when the overflow
            // ends.
            rectTransformMask.node.IsActive = !indicator.disableMask && (state || indicator.alwaysMask);
            ClipAtMask();
        }

        /// <summary>Height of the strip at this edge that the mask covers.</summary>
        public float MaskedHeight => rectTransformMask.node.IsActive ? rectTransformMask.Size.Y : 0;

        /// <summary>Clips the text at the mask, so that it ends there in front of any background.</summary>
        void ClipAtMask()
        {
            if (indicator.scrollRect?.view.OrNull()?.Get<Clipping>() is not { } clipping) return;
            // The clipping padding is the reverse of margin: here W belongs to the upper edge and
            // Y to the lower one.
            if (direction < 0) clipping.padding.W = MaskedHeight;
            else clipping.padding.Y = MaskedHeight;
        }

        public void SetFadeAlpha(float strength) => imageFade.colour = Colour.Black.Faded(indicator.fadeAlpha * strength);

        public void SetBarAlpha(float value)
        {
            barAlpha = value;
            textMeshPill.alpha = value;
            UpdateBarMaterials();
        }

        public void SetBarDilate(float value)
        {
            barDilate = value;
            UpdateBarMaterials();
        }

        /// <summary>
        /// Writes both stored values, since it also runs before the bar is drawn, when the text may
        /// have new materials that lack them.
        /// </summary>
        void UpdateBarMaterials()
        {
            foreach (var material in textMeshBar.Materials)
            {
                material.Set(alphaProperty, barAlpha);
                material.Set(dilateProperty, barDilate);
            }
        }

        public void SetBarHeight(float fraction)
        {
            maxHeight = GetMaxHeight();
            SetMaskHeight(markImmediateMask || indicator.alwaysMask ? maxHeight : maxHeight * fraction);
            // Keeps the bar at half the height reached so far: with maxHeight 20, the offset goes
            // from 0 to -10 at the upper edge and to 10 at the lower one.
            var position = new Vector2(0, maxHeight * fraction * 0.5f * direction);
            rectTransformBar.anchoredPosition = position;
            rectTransformPill.anchoredPosition = position;
        }

        void SetMaskHeight(float value)
        {
            SetHeight(rectTransformMask, value);
            if (rectTransformAction.Exists()) SetHeight(rectTransformAction, value);
            ClipAtMask();
        }

        static void SetHeight(Rectangle rectangle, float value) => rectangle.sizeDelta = new Vector2(0, value);

        /// <summary>
        /// Leaves hasOverflow alone, so a later show can slide the bar in without waiting for a new
        /// start of overflow.
        /// </summary>
        public void Clear()
        {
            SetBarAlpha(0);
            alpha = 0;
            height = 0;
            SetBarHeight(0);
            pulse = 0;
            markPulse = markImmediateMask = false;
        }

        /// <summary>
        /// Only arms the pulse; UpdatePulse passes it on to the materials. SetVisibleState and
        /// UpdateOverflowState zero pulseVelocity beforehand, so the spring starts from rest.
        /// </summary>
        public void Pulse()
        {
            markPulse = true;
            pulse = 1;
        }
    }
}
