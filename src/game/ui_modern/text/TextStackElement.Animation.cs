namespace Clv.UI.Modern;

public partial class TextStackElement
{
    const float AlphaTolerance = 0.01f;

    public bool useOverrideHeight, removeQuickly;
    public bool markRemove, markAppear, markAlpha, markRemoveLinks;
    public float overrideHeight, removeProgress, removeMaxHeight, removeVelocity, removeLinksTimeout, alphaTarget, alphaSpeed;

    /// <summary><paramref name="speed"/> is in alpha per second.</summary>
    public void SetAlpha(float target, bool animate, float speed)
    {
        if (!animate || MathF.Abs(target - alpha) < AlphaTolerance)
        {
            alpha = target;
            UpdateVertexAlpha(MathF.Max(alpha, 0));
            return;
        }
        alphaTarget = target;
        alphaSpeed = speed;
        markAlpha = true;
        RegisterUpdate(true);
    }

    public void UpdateVertexAlpha(float alpha) => textMesh.colour = textMesh.colour with { A = alpha };

    /// <summary>Passive updates also run while the stack scrolls by itself, or its window changes its layout. The others wait.</summary>
    public void RegisterUpdate(bool passive)
    {
        var list = passive ? textStack.elementsUpdatePassive : textStack.elementsUpdate;
        if (!list.Contains(this)) list.Add(this);
    }

    public void UnregisterUpdate()
    {
        textStack.elementsUpdate.Remove(this);
        textStack.elementsUpdatePassive.Remove(this);
    }

    /// <summary>Called by the stack for the elements in its update lists.</summary>
    public void UpdateElement()
    {
        // An element that is being removed ignores all other fades. Two opposite fades would never end.
        bool isBusy = markAppear && !markRemove && UpdateAppear();
        if (markRemoveLinks) isBusy |= UpdateRemoveLinks();
        if (markAlpha && !markRemove) isBusy |= UpdateAlpha();
        if (markRemove)
        {
            isBusy |= UpdateRemove();
            if (!markRemove) return;
        }
        if (!isBusy) UnregisterUpdate();
    }

    bool UpdateAppear()
    {
        if (!textStack.isScrollingAuto && !textStack.pauseForLayouting) alpha = Motion.MoveTowards(alpha, 1, Clock.Delta * textStack.scaledAlphaSpeed);
        UpdateVertexAlpha(MathF.Max(alpha, 0));
        return markAppear = alpha != 1;
    }

    bool UpdateAlpha()
    {
        alpha = Motion.MoveTowards(alpha, alphaTarget, Clock.Delta * alphaSpeed);
        if (MathF.Abs(alphaTarget - alpha) < AlphaTolerance)
        {
            alpha = alphaTarget;
            markAlpha = false;
        }
        UpdateVertexAlpha(MathF.Max(alpha, 0));
        return markAlpha;
    }

    bool UpdateRemoveLinks()
    {
        removeLinksTimeout -= Clock.Delta;
        if (removeLinksTimeout > 0) return true;
        linkManager = null;
        return markRemoveLinks = false;
    }

    /// <summary>Fades the element out, then closes its gap. Elements that are removed together shrink in proportion to their height.</summary>
    bool UpdateRemove()
    {
        float preferredHeight = textMesh.GetPreferredSize().Y;
        if (alpha > 0)
        {
            if (removeMaxHeight == 0)
            {
                foreach (var element in textStack.elementsUpdate) removeMaxHeight = MathF.Max(removeMaxHeight, element.textMesh.GetPreferredSize().Y);
                removeProgress = removeMaxHeight;
            }
            alpha = Motion.MoveTowards(alpha, 0, Clock.Delta * textStack.scaledAlphaSpeed * (removeQuickly ? 4 : 1));
            UpdateVertexAlpha(alpha);
            overrideHeight = preferredHeight;
            return true;
        }
        useOverrideHeight = true;
        removeProgress = Maths.DampedSpring(removeProgress, 0, ref removeVelocity, textStack.scaledSmoothingFactor, textStack.scaledMaxSpeed, Clock.Delta);
        // An element that was already invisible leaves no gap.
        overrideHeight = removeMaxHeight > 0 ? removeProgress / removeMaxHeight * preferredHeight : 0;
        if (removeQuickly || overrideHeight < 0.1f)
        {
            markRemove = false;
            textStack.RemoveElement(this, false, false);
            return false;
        }
        rectTransform.sizeDelta = new Vector2(0, overrideHeight);
        QueueReflow(true);
        return true;
    }
}
