namespace Clv.UI;

public enum OverlayPlacement { BottomCenter, BottomLeft, BottomRight, TopCenter, TopLeft, TopRight, Origin }

/// <summary>Conditions that can hide elements of the overlay.</summary>
[Flags]
public enum OverlayLock { InputLock = 1, MarkerLock = 2, DialogRunning = 4, CurrentActorActive = 8, AllActorsSuppressed = 16 }

/// <summary>An overlay element, or its visual representation in either style.</summary>
public interface IOverlayElement
{
    void Init();
    /// <summary>In half screen heights.</summary>
    Vector2 GetNormalizedSize();
    void SetNormalizedPosition(Vector2 point);
    void SetAlpha(float alpha);
}

public interface IOverlayInteractive
{
    void SetInteractiveState(bool state);
}

public interface IOverlayLabel
{
    void SetLabel(string text);
}

/// <summary>Component on the node of an <see cref="OverlayAction"/> or <see cref="OverlayMesh"/> that runs when the player presses it.</summary>
public interface IOverlayActionHandler
{
    void InvokeOverlayAction();
}

/// <summary>A button, label or model in front of the scene.</summary>
public abstract class OverlayElement : VexelBehavior, IOverlayElement
{
    /// <summary>A full fade takes a sixth of a second.</summary>
    internal const float fadeSpeed = 6;

    public string elementId;
    public OverlayPlacement placement;
    public Vector2 localPosition;
    /// <summary>The element is only shown if this condition on variables was met at its last <see cref="UpdateState"/>. Empty: none.</summary>
    public string condition;
    /// <summary>The <see cref="OverlayLock"/>s that hide the element.</summary>
    public int lockMask = -1;
    public Action alphaWasUpdated = () => { }, onWillBecomeVisible = () => { }, onBecameHidden = () => { };
    public OverlayManager manager;
    public float localAlpha = 1;
    float lastFinalAlpha = 1;
    bool _isEnabled = true, passedCondition = true, passedLocks = true, markUpdateLayout, lastIsAvailable, isUpdatingAlpha;

    public bool isEnabled
    {
        get => _isEnabled;
        set
        {
            if (value == _isEnabled) return;
            _isEnabled = value;
            if (manager.Exists()) UpdateState(false);
        }
    }

    public bool isAvailable => isEnabled && passedCondition && passedLocks;
    public bool isVisible => localAlpha > 0;
    /// <summary>Order within the group. In the corners, the first element is the outermost.</summary>
    public int order => node.SiblingIndex;

    public abstract void Init();
    public abstract Vector2 GetNormalizedSize();
    public abstract void SetNormalizedPosition(Vector2 point);
    public abstract void SetAlpha(float alpha);

    /// <summary>A locked element is hidden but keeps its position.</summary>
    public virtual bool IncludeInLayout() => isEnabled && passedCondition;

    public virtual void UpdateLayoutPartial()
    {
        markUpdateLayout = false;
        manager.MarkPlacement(placement);
    }

    public virtual void UpdateState(bool immediate)
    {
        passedCondition = GameStateManager.CheckCondition(condition, true);
        passedLocks = ((int)manager.lockMask & lockMask) == 0;
        bool wasAvailable = isAvailable;
        markUpdateLayout = wasAvailable != lastIsAvailable;
        lastIsAvailable = wasAvailable;
        float targetAlpha = wasAvailable ? 1 : 0;
        if (!immediate && !isUpdatingAlpha && localAlpha == 1 - targetAlpha)
        {
            if (manager.alpha != 0 && node.IsActiveInScene) StartCoroutine(Fade());
            else immediate = true;
        }
        if (!immediate) return;
        if (markUpdateLayout) UpdateLayoutPartial();
        localAlpha = targetAlpha;
        ApplyAlpha();
    }

    /// <summary>The group makes room before the element fades in, and closes the gap after it has faded out.</summary>
    IEnumerator<Wait> Fade()
    {
        isUpdatingAlpha = true;
        if (localAlpha == 0 && markUpdateLayout) UpdateLayoutPartial();
        while (localAlpha != (isAvailable ? 1 : 0))
        {
            localAlpha = Motion.MoveTowards(localAlpha, isAvailable ? 1 : 0, fadeSpeed * Clock.RealDelta);
            ApplyAlpha();
            yield return null;
        }
        if (localAlpha == 0 && markUpdateLayout) UpdateLayoutPartial();
        isUpdatingAlpha = false;
    }

    // Deactivating the node has stopped the fade, so complete it now.
    protected override void OnEnabled()
    {
        if (!isUpdatingAlpha) return;
        isUpdatingAlpha = false;
        UpdateState(true);
    }

    internal void ApplyAlpha()
    {
        float finalAlpha = manager.alpha * localAlpha;
        if (finalAlpha > 0 && lastFinalAlpha == 0) onWillBecomeVisible();
        SetAlpha(finalAlpha);
        alphaWasUpdated();
        if (finalAlpha == 0 && lastFinalAlpha > 0) onBecameHidden();
        lastFinalAlpha = finalAlpha;
    }
}
