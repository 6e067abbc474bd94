namespace Clv.UI.Modern;

// Transitions from one form to the next.
public partial class MenuWindow
{
    /// <summary>Whether the panel is replacing the content of one form by that of the next.</summary>
    bool isBusyFadingMenu;
    float contentAlpha = 1;
    Coroutine displayCoroutine;
    readonly PressGuard pressGuard = new();

    /// <summary>Shows a form. Null closes the window.</summary>
    public void DisplayForm(Form form)
    {
        // The latest call wins, even if an earlier transition is still running.
        displayCoroutine?.Stop();
        pressGuard.Reset();
        if (form != null) DoubleClicks.IgnoreSecondPress();
        isBusyFadingMenu = animateLayout = false;
        displayCoroutine = StartCoroutine(layout.isCompact ? DisplayAtEdge(form) : DisplayInCentre(form));
    }

    /// <summary>Fades the panel out and in again with the next form, while the backdrop stays.</summary>
    IEnumerator<Wait> DisplayInCentre(Form next)
    {
        if (form != null)
        {
            menuPage.CancelRefreshState();
            SetMenuPageInteractiveState(false);
            SetVisibleState(false, next != null, true);
            while (isPanelVisible) yield return null;
            overflowIndicator.SetVisibleState(false, true);
        }
        if (next == null) yield break;
        menuPage.LoadForm(next);
        menuPage.RefreshLayout();
        SetVisibleState(true, false, true);
        overflowIndicator.SetImmediateMask();
        yield return null;
        while (!IsReadyForInput()) yield return null;
        SetMenuPageInteractiveState(true);
        overflowIndicator.SetVisibleState(true, false);
    }

    /// <summary>Keeps an open panel and fades only its content.</summary>
    IEnumerator<Wait> DisplayAtEdge(Form next)
    {
        bool replacesForm = isPanelVisible && form != null;
        if (replacesForm)
        {
            menuPage.CancelRefreshState();
            SetMenuPageInteractiveState(false);
            if (next == null) SetVisibleState(false, false, true);
            else
            {
                isBusyFadingMenu = true;
                overflowIndicator.SetVisibleState(false, false);
                while (FadeContent(0)) yield return null;
            }
        }
        if (next == null) yield break;
        menuPage.LoadForm(next);
        if (replacesForm)
        {
            animateLayout = true;
            menuPage.RefreshLayout();
            while (animateLayoutChange) yield return null;
            overflowIndicator.SetImmediateMask();
            while (FadeContent(1)) yield return null;
            overflowIndicator.SetVisibleState(true, false);
            isBusyFadingMenu = animateLayout = false;
        }
        else
        {
            ConfigureWindowLayout();
            menuPage.RefreshLayout();
            SetContentAlpha(1);
            SetVisibleState(true, false, true);
            yield return null;
            while (!IsReadyForInput()) yield return null;
        }
        SetMenuPageInteractiveState(true);
    }

    /// <summary>Updates <see cref="pressGuard"/>. Returns whether the window has appeared and, in a popup, the player has had time to read it. The second press of a double click must not answer a question.</summary>
    bool IsReadyForInput()
    {
        pressGuard.Update(true);
        return !isAnimating && (pressGuard.AcceptsPresses || layer != Layer.Popups);
    }

    bool FadeContent(float target)
    {
        SetContentAlpha(Motion.MoveTowards(contentAlpha, target, fadeSpeed * Clock.Delta));
        return contentAlpha != target;
    }

    public void SetContentAlpha(float alpha) => menuPageCanvasGroup.alpha = contentAlpha = alpha;
}
