/*
 * A moment's children are active only while it is shown and not suppressed. Scripts call Show and
 * Hide, which pass through the manager to set the flag and then call Refresh; suppression sets its
 * own flag and refreshes directly. The manager also hands SuppressAll to MomentTask, so a task can
 * suppress the moments on the stage without knowing them.
 */
namespace Clv;

/// <summary>Objects that scripts show and hide together. All moments are below the node "_Moments".</summary>
public class TownMoment : VexelBehavior, IMoment
{
    /// <summary>Shadows that the object throws. Active unless the moment is suppressed.</summary>
    public Node[] shadows = [];
    /// <summary>
    /// Shown and suppressed are independent: a moment that is shown while suppressed stays
    /// invisible, and appears when UnSuppress is called.
    /// </summary>
    public bool shown, suppressed, sticky;

    protected override void Start() => Refresh();

    public void Suppress() => SetSuppressed(true);
    public void UnSuppress() => SetSuppressed(false);
    public void MakeSticky() => sticky = true;
    public void MakeNonSticky() => sticky = false;
    public void Show() => TownMomentManager.main.Show(this, true);
    public void Hide() => TownMomentManager.main.Show(this, false);

    void SetSuppressed(bool isSuppressed)
    {
        suppressed = isSuppressed;
        // Shadows depend on suppression alone, so they stay active while the moment is merely
        // hidden. Refresh skips them for that reason.
        foreach (var shadow in shadows) shadow.IsActive = !isSuppressed;
        Refresh();
    }

    internal void Refresh()
    {
        foreach (var child in node.Children)
            if (!shadows.Contains(child)) child.IsActive = shown && !suppressed;
    }
}

public class TownMomentManager : VexelBehavior
{
    public static TownMomentManager main;

    protected override void Create()
    {
        // A second manager leaves the first one, and its hook in MomentTask, in place.
        if (main.Exists()) return;
        main = this;
        MomentTask.suppressAll = SuppressAll;
    }

    protected override void OnDestroyed()
    {
        // Only the manager that set the hook clears it, so a surplus one can go without disabling
        // the other.
        if (main == this) MomentTask.suppressAll = null;
    }

    public void SuppressAll()
    {
        DebugManager.Log("Suppress all moments", DebugMask.Moments);
        foreach (var moment in Stage.FindAll<TownMoment>(true)) moment.Suppress();
    }

    public void Show(TownMoment moment, bool shown)
    {
        moment.shown = shown;
        moment.Refresh();
    }
}
