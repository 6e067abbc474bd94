/*
 * Connects the scene's edits to the main camera's viewbox. Create collects them once and calls
 * Setup, or disables the component. After that the viewbox drives the work: its onPreUpdate runs
 * OnViewboxPreUpdate, which renews the mask and updates the edits before the projection is
 * calculated.
 */
namespace Clv;

/// <summary>Updates the <see cref="ViewboxEdit"/> components of the scene and finds them by name.</summary>
[Order(-50)]
public class ViewboxManager : VexelBehavior
{
    [Singleton] public static ViewboxManager main;
    /// <summary>Bits of <see cref="ViewboxEditMask"/> that are currently met.</summary>
    public int mask;
    public Viewbox viewbox;
    public ViewboxEdit[] edits = [];
    public Dictionary<string, ViewboxEdit> lookup = [];

    protected override void Create()
    {
        edits = [.. Stage.FindAll<ViewboxEdit>()];
        if (GameStateManager.main.Exists() && GameStateManager.main.enableViewbox && edits.Length > 0) Setup();
        else enabled = false;
    }

    public void Setup()
    {
        UpdateMask();
        viewbox = ViewboxUtility.GetViewbox();
        // Setup must run only once, because a second subscription would update the edits twice per
        // frame.
        viewbox.onPreUpdate += OnViewboxPreUpdate;
        foreach (var edit in edits)
        {
            edit.Init(viewbox);
            edit.ApplyMask(mask);
            lookup[edit.name] = edit;
        }
    }

    public void UpdateMask()
    {
        mask = 0;
        // Compact counts only in the modern epoch, so the mask is 0, 1 or 3.
        if (GameSettings.main.epoch != Epoch.Modern) return;
        mask = (int)ViewboxEditMask.Modern;
        if (ModernSettings.useCompactLayout) mask |= (int)ViewboxEditMask.Compact;
    }

    public void OnViewboxPreUpdate()
    {
        UpdateMask();
        foreach (var edit in edits)
            if (edit.Exists()) edit.ManagedUpdate(mask);
    }
}
