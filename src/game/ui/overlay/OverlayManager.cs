/*
 * Init gathers the elements, gives each a reference to this manager, then lays out the groups and
 * applies the first states. From then on, Update recomputes the locks and the common alpha,
 * refreshes element states when something relevant changed, lays out the groups marked stale, and
 * finally applies alpha. Elements read lockMask, alpha and isInteractive from here and report back
 * through MarkPlacement, which only queues a group for the next pass in Update.
 */
namespace Clv.UI;

/// <summary>Lays out the elements of the overlay, and shows those that are available.</summary>
public class OverlayManager : VexelBehavior
{
    [Singleton] public static OverlayManager main;

    public OverlayElement[] allElements = [];
    public readonly Dictionary<string, OverlayElement> elementsById = [];
    /// <summary>
    /// Being a set, it lays out a group once per pass, however many of its elements asked for it.
    /// </summary>
    readonly HashSet<OverlayPlacement> stalePlacements = [];
    public Action onWillBecomeVisible = () => { }, onBecameHidden = () => { };
    public bool isEnabled = true, isInteractive = true;
    public OverlayLock lockMask;
    public float alpha = 1;
    /// <summary>
    /// Alpha at the end of the previous Update, used to detect the moments when it leaves or
    /// reaches 0.
    /// </summary>
    float lastAlpha = 1;

    protected override void Create()
    {
        ModernSettings.scaleUpdated += UpdateLayout;
        Layer.onChangePersistent += OnLayersChanged;
        Devices.Display.Resized += UpdateLayout;
    }

    protected override void OnDestroyed()
    {
        // Mirrors Create. A subscription left behind would keep calling a destroyed manager.
        ModernSettings.scaleUpdated -= UpdateLayout;
        Layer.onChangePersistent -= OnLayersChanged;
        Devices.Display.Resized -= UpdateLayout;
    }

    public void Init()
    {
        allElements = [.. Stage.FindAll<OverlayElement>(true)];
        foreach (var element in allElements)
        {
            // On a duplicate id, the later element replaces the earlier one. Elements without an
            // id are only reachable through allElements.
            if (!string.IsNullOrEmpty(element.elementId)) elementsById[element.elementId] = element;
            element.manager = this;
            element.Init();
        }
        // On the first run, this still counts elements whose condition fails, as UpdateState is
        // what checks conditions. Groups with an available element are then marked and laid out
        // again in Update.
        UpdateLayout();
        UpdateState(true);
    }

    internal void MarkPlacement(OverlayPlacement placement) => stalePlacements.Add(placement);

    public void UpdateLayout()
    {
        foreach (var placement in Enum.GetValues<OverlayPlacement>()) UpdateLayoutPartial(placement);
    }

    public void UpdateState(bool immediate)
    {
        foreach (var element in allElements)
            if (element.Exists()) element.UpdateState(immediate);
    }

    public void SetInteractiveState(bool state)
    {
        // Stored as well as passed on, because OverlayMesh reads it again in each UpdateState.
        isInteractive = state;
        foreach (var element in allElements)
            if (element.Exists()) (element as IOverlayInteractive)?.SetInteractiveState(state);
    }

    /// <summary>Under a menu, a popup or the inventory, the overlay stays visible but takes no input.</summary>
    void OnLayersChanged() => SetInteractiveState(!Layer.IsPresent(Layer.SystemUI | Layer.Ziruvodo));

    /// <summary>Determines the active locks. Returns whether they have changed.</summary>
    public bool UpdateLockMask()
    {
        var previousMask = lockMask;
        // Rebuilt from nothing, so a lock ends with its cause. InputLock and DialogRunning give 1
        // + 4 = 5, which hides an element with mask 4 but not one with mask 2; the default mask of
        // -1 reacts to any lock.
        lockMask = 0;
        if (Pointer.locked || Gamepad.locked) lockMask |= OverlayLock.InputLock;
        if (Marker.main.Exists() && Marker.main.locked) lockMask |= OverlayLock.MarkerLock;
        // Classic conversations have no layer, but take all presses as well.
        if (Layer.IsPresent(Layer.Dialog) || DialogManager.main.OrNull()?.dialogRunning == true) lockMask |= OverlayLock.DialogRunning;
        if (Actor.current.Exists()) lockMask |= OverlayLock.CurrentActorActive;
        if (Actor.suppressAll) lockMask |= OverlayLock.AllActorsSuppressed;
        return lockMask != previousMask;
    }

    protected override void Update()
    {
        bool changed = UpdateLockMask();
        alpha = Motion.MoveTowards(alpha, isEnabled && GameStateManager.main.sceneInteractable ? 1 : 0, OverlayElement.fadeSpeed * Clock.RealDelta);
        if (alpha > 0 && lastAlpha == 0)
        {
            onWillBecomeVisible();
            // Conditions on variables are only evaluated in UpdateState, so they must be refreshed
            // when the overlay reappears.
            changed = true;
        }
        // At alpha 0, elements that are fully shown or hidden switch at once instead of starting a
        // fade.
        if (changed || alpha == 0 && lastAlpha > 0) UpdateState(false);
        // Comes after UpdateState, which may mark groups. Laying out a group must not mark a new
        // one, as adding to the set during this loop throws.
        foreach (var placement in stalePlacements) UpdateLayoutPartial(placement);
        stalePlacements.Clear();
        if (alpha != lastAlpha)
            foreach (var element in allElements)
                if (element.Exists()) element.ApplyAlpha();
        // Raised after the elements have received alpha 0, so listeners find them already hidden.
        if (alpha == 0 && lastAlpha > 0) onBecameHidden();
        lastAlpha = alpha;
    }

    // ---- layout

    /// <summary>Returns the group's point on the screen, from -1 to 1; the offset from there to the start of the row, in halves of the group's size; and the direction in which the row grows.</summary>
    static (Vector2 origin, Vector2 anchor, float direction) GetGroupLayout(OverlayPlacement placement) => placement switch
    {
        OverlayPlacement.BottomCenter => (new(0, -1), new(-1, 1), 1),
        OverlayPlacement.BottomLeft => (new(-1, -1), new(0, 1), 1),
        OverlayPlacement.BottomRight => (new(1, -1), new(0, 1), -1),
        OverlayPlacement.TopCenter => (new(0, 1), new(-1, -1), 1),
        OverlayPlacement.TopLeft => (new(-1, 1), new(0, -1), 1),
        OverlayPlacement.TopRight => (new(1, 1), new(0, -1), -1),
        _ => default,
    };

    void UpdateLayoutPartial(OverlayPlacement placement)
    {
        // Locked elements still count and leave a gap, while disabled ones and those with an unmet
        // condition do not.
        var group = allElements.Where(element => element.Exists() && element.placement == placement && element.IncludeInLayout()).OrderBy(element => element.order).ToList();
        // Max below throws on an empty list.
        if (group.Count == 0) return;
        var sizes = group.ConvertAll(element => element.GetNormalizedSize());
        // Doubled because the setting is a fraction of the screen height, and overlay units are
        // half heights.
        const float Spacing = 2 * UISettings.overlaySpacingNormalized;
        float width = sizes.Sum(size => size.X) + Spacing * (group.Count - 1), height = sizes.Max(size => size.Y);

        // Origin yields zeros throughout, so its elements all sit at the screen centre, moved only
        // by their localPosition.
        var (origin, anchor, direction) = GetGroupLayout(placement);
        origin = ApplyMargins(origin);
        // With widths 0.4 and 0.2 and a spacing of 0.1, a centred row is 0.7 wide: x starts at
        // -0.35 and the centres land at -0.15 and 0.25.
        float x = origin.X + anchor.X * width / 2;
        for (int i = 0; i < group.Count; i++)
        {
            // Negative in the right-hand groups, so x walks leftwards from the edge.
            float halfWidth = direction * sizes[i].X / 2;
            group[i].SetNormalizedPosition(new Vector2(x + halfWidth, origin.Y + anchor.Y * height / 2) + group[i].localPosition);
            x += 2 * halfWidth + direction * Spacing;
        }
    }

    /// <summary>Converts a point on the edge of the screen to overlay units and moves it inwards by the margin, vertically at least by the unsafe area.</summary>
    static Vector2 ApplyMargins(Vector2 origin)
    {
        float margin = OverlayUtility.GetMarginNormalized();
        var safeMargin = UIUtility.GetSafeAreaAsMarginNormalized();
        // With an aspect of 2, a margin of 0.1 and a smaller safe area, the lower right corner (1,
        // -1) becomes (1.8, -0.8).
        return new Vector2(
            origin.X * (OverlayUtility.Aspect - 2 * margin),
            origin.Y - MathF.Sign(origin.Y) * 2 * MathF.Max(margin, origin.Y < 0 ? safeMargin.W : safeMargin.Y));
    }
}
