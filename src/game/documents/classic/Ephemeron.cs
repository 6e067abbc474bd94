using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Classic;

/// <summary>A document on the table of the Classic viewer. It has a position in the strip, may depend on a condition, and can move aside for the document that the player inspects.</summary>
public class Ephemeron : Fragspace, IComparable<Ephemeron>
{
    protected const float SmoothTime = 0.1f;
    /// <summary>How far a document moves aside, as a fraction of the screen's width.</summary>
    const float ShiftDistance = 0.5f;

    /// <summary>The document is available while this condition is met. Empty: always.</summary>
    public string condition = "";
    public string id = "";
    /// <summary>Subtitle for the English text that is drawn on the document. Shown in all languages but English.</summary>
    public string subtitle = "", subtitleTid = "";
    /// <summary>Position in the strip, from left to right.</summary>
    public int order = -1;
    /// <summary>Whether the other documents move aside while the player inspects this one.</summary>
    public bool expand = true;
    /// <summary>Its position is half of the document's size (of an open book's), in units of the root.</summary>
    public Node extentTransform;
    /// <summary>Margin around the document that still reacts to the pointer, as a fraction of the screen's height.</summary>
    public Vector2 triggerBuffer;
    /// <summary>Whether a press beside the document leaves it open.</summary>
    public bool busy;

    public ZiruvodoViewer viewer;
    public Node root;
    public ScreenTrigger trigger;
    public bool locked, visible;
    public float shift, shiftTarget, shiftVelocity;

    public ZiruvodoSounds sounds => viewer.sounds;
    protected static float Aspect => View.width / (float)View.height;
    protected bool isInspected => viewer.viewing && viewer.current == this;

    public int CompareTo(Ephemeron other) => order.CompareTo(other.order);

    protected override void Create()
    {
        root = Find("Root");
        trigger = Find("Trigger").Get<ScreenTrigger>();
        // An empty renderer that is never culled, so that BeforeDraw is called.
        node.GetOrAdd<Renderer>().neverCulled = true;
    }

    // ---- layout

    public virtual void Show()
    {
        visible = true;
        node.LocalPosition = node.LocalPosition with { Z = 0 };
    }

    public virtual void Hide()
    {
        visible = false;
        node.LocalPosition = new Vector3(-1000);
    }

    /// <summary>Returns half of the document's size, as fractions of the screen.</summary>
    public virtual Vector2 GetExtent()
    {
        var (halfSize, scale) = (extentTransform.LocalPosition, root.LocalScale);
        return new Vector2(halfSize.X * scale.X / Aspect, halfSize.Y * scale.Y);
    }

    public virtual void Shift()
    {
        if (viewer.current != this) shiftTarget = order < viewer.current.order ? -1 : 1;
    }

    public virtual void Unshift() => shiftTarget = 0;

    protected override void Update()
    {
        shift = Maths.DampedSpring(shift, shiftTarget, ref shiftVelocity, SmoothTime);
        root.LocalPosition = new Vector3(Maths.Quantize(shift * ShiftDistance, 1f / View.width), 0, 0);
    }

    public virtual void Layout()
    {
        var extent = GetExtent();
        trigger.max = extent + triggerBuffer / new Vector2(Aspect, 1);
        trigger.min = -trigger.max;
        UpdateLock();
    }

    public void UpdateLock() => locked = condition != "" && !ZiruvodoUtility.debug && !GameStateManager.CheckCondition(condition, false);

    // ---- viewer callbacks

    public virtual void Configure() { }
    public virtual void Deserialize(Note note) { }
    /// <summary>Called once all new notes have been added.</summary>
    public virtual void OnNotesWritten() { }
    /// <summary>Returns the document to its initial state, such as a closed book.</summary>
    public virtual void Initial() { }
    public virtual void Next() { }
    public virtual void Prev() { }
    public virtual void Focus() => ShowSubtitle();
    public virtual void Defocus() { }
    public virtual void Enter() { }
    public virtual void Exit() => ShowSubtitle();

    void ShowSubtitle()
    {
        if (!LocManager.main.NotEnglish) return;
        if (subtitle == "") Subtitler.main.ClearLoc();
        else Subtitler.main.LocAndSet(subtitle, subtitleTid, Subtitler.main.layer_loc, float.PositiveInfinity);
    }

    // ---- input

    public virtual void TouchPress() { }
    public virtual void TouchUpdate() { }
    public virtual void TouchRelease() { }
    public virtual void OnPointerPress() { }
    public virtual void OnPointerRelease() { }

    public virtual void OnPointerReleaseAsButton()
    {
        if (!viewer.dragged) SelectOrInspect();
    }

    public virtual void OnTap()
    {
        if (!(Touches.enabled && viewer.dragged)) SelectOrInspect();
    }

    void SelectOrInspect()
    {
        if (viewer.current != this)
        {
            viewer.Select(this, false, false);
            // Another document moves under the pointer.
            DoubleClicks.IgnoreSecondPress();
        }
        else if (viewer.viewing) SelectPosition(NormalizedPoint(Pointer.position));
        else viewer.Inspect();
    }

    /// <summary>Reacts to a press on the inspected document. The position goes from 0 to 1, from the lower left to the upper right corner.</summary>
    public virtual void SelectPosition(Vector2 p) { }

    Vector2 ScreenPosition => new(node.Position.X, node.Position.Y);
    public virtual Vector2 NormalizedPoint(Vector2 p) => Vector2.Clamp((p - ScreenPosition + trigger.max) / (2 * trigger.max), Vector2.Zero, Vector2.One);

    public virtual bool ContainsPoint(Vector2 p)
    {
        var distance = Vector2.Abs(p - ScreenPosition);
        return distance.X <= trigger.max.X && distance.Y <= trigger.max.Y;
    }
}
