namespace Clv.UI;

public enum OverlayPlacement { BottomCenter, BottomLeft, BottomRight, TopCenter, TopLeft, TopRight, Origin }

/// <summary>What may keep the player from using the overlay.</summary>
[Flags]
public enum OverlayLock { InputLock = 1, MarkerLock = 2, DialogRunning = 4, CurrentActorActive = 8, AllActorsSuppressed = 16 }

/// <summary>What is drawn of an element, in either style.</summary>
public interface IOverlayElement
{
    void Init();
    /// <summary>In halves of the screen's height.</summary>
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

/// <summary>Stands on the node of an overlay action and acts when that is pressed.</summary>
public interface IOverlayActionHandler
{
    void InvokeOverlayAction();
}

/// <summary>A button, label or model at the edge of the screen.</summary>
public abstract class OverlayElement : VexelBehavior, IOverlayElement
{
    /// <summary>A full fade takes a sixth of a second.</summary>
    internal const float fadeSpeed = 6;

    public string elementId;
    public OverlayPlacement placement;
    public Vector2 localPosition;
    /// <summary>Over the story's variables; without one it always makes sense.</summary>
    public string condition;
    /// <summary>Which of the <see cref="OverlayLock"/>s hide it.</summary>
    public int lockMask = -1;
    public Action alphaWasUpdated = () => { }, onWillBecomeVisible = () => { }, onBecameHidden = () => { };
    public OverlayManager manager;
    public float localAlpha = 1;
    float lastFinalAlpha = 1;
    bool _isEnabled = true, passedCondition = true, passedLocks = true, markUpdateLayout, lastIsAvailable, isUpdatingAlpha;

    /// <summary>Switched by the place itself.</summary>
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
    /// <summary>Of a group, the first in the scene stands outermost.</summary>
    public int order => node.SiblingIndex;

    public abstract void Init();
    public abstract Vector2 GetNormalizedSize();
    public abstract void SetNormalizedPosition(Vector2 point);
    public abstract void SetAlpha(float alpha);

    /// <summary>What is only locked keeps its place.</summary>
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
        bool available = isAvailable;
        markUpdateLayout = available != lastIsAvailable;
        lastIsAvailable = available;
        float wanted = available ? 1 : 0;
        if (!immediate && !isUpdatingAlpha && localAlpha == 1 - wanted)
        {
            if (manager.alpha != 0 && node.ActiveInScene) StartCoroutine(Fade());
            else immediate = true;
        }
        if (!immediate) return;
        if (markUpdateLayout) UpdateLayoutPartial();
        localAlpha = wanted;
        ApplyAlpha();
    }

    /// <summary>Its group makes room before it comes, and closes up after it has gone.</summary>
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

    // A node that is switched off ends its fade half way.
    protected override void OnEnabled()
    {
        if (!isUpdatingAlpha) return;
        isUpdatingAlpha = false;
        UpdateState(true);
    }

    internal void ApplyAlpha()
    {
        float final = manager.alpha * localAlpha;
        if (final > 0 && lastFinalAlpha == 0) onWillBecomeVisible();
        SetAlpha(final);
        alphaWasUpdated();
        if (final == 0 && lastFinalAlpha > 0) onBecameHidden();
        lastFinalAlpha = final;
    }
}
