namespace Clv.UI.Modern;

// From one form to the next.
public partial class MenuWindow
{
    /// <summary>The content of two forms is changing places inside the panel.</summary>
    bool isBusyFadingMenu;
    float contentAlpha = 1;
    Coroutine displaying;
    readonly PressGuard pressGuard = new();

    /// <summary>None closes the window.</summary>
    public void DisplayForm(Form form)
    {
        // The last wish counts, also when the one before is still on its way.
        displaying?.Stop();
        pressGuard.Reset();
        isBusyFadingMenu = animateLayout = false;
        displaying = StartCoroutine(layout.isCompact ? DisplayAtEdge(form) : DisplayInCentre(form));
    }

    /// <summary>The panel fades out and comes back with the next form, over a backdrop that stays.</summary>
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
        while (!WasSeen()) yield return null;
        SetMenuPageInteractiveState(true);
        overflowIndicator.SetVisibleState(true, false);
    }

    /// <summary>The panel stays, and only what it holds fades.</summary>
    IEnumerator<Wait> DisplayAtEdge(Form next)
    {
        bool exchange = isPanelVisible && form != null;
        if (exchange)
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
        if (exchange)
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
            while (!WasSeen()) yield return null;
        }
        SetMenuPageInteractiveState(true);
    }

    /// <summary>It stands there, and whoever is asked something could read it: the second press of two in haste is no answer.</summary>
    bool WasSeen()
    {
        pressGuard.Update(true);
        return !isAnimating && (pressGuard.acceptsPresses || layer != Layer.Popups);
    }

    bool FadeContent(float target)
    {
        SetContentAlpha(Motion.MoveTowards(contentAlpha, target, fadeSpeed * Clock.Delta));
        return contentAlpha != target;
    }

    public void SetContentAlpha(float alpha) => menuPageCanvasGroup.alpha = contentAlpha = alpha;
}
