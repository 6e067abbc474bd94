using Clv;
using Ziruvodo.Data;

namespace Ziruvodo.Classic;

/// <summary>Something that lies on the table. It has a place in the row, knows who may see it, and makes room for the one that is looked at.</summary>
public class Ephemeron : Fragspace, IComparable<Ephemeron>
{
    protected const float smoothing = 0.1f;
    /// <summary>Who makes room goes so far aside, as a share of the picture.</summary>
    const float aside = 0.5f;

    /// <summary>While it does not hold, the thing is not there.</summary>
    public string condition = "", id = "";
    /// <summary>Speaks for what is drawn on it in English.</summary>
    public string subtitle = "", subtitleTid = "";
    /// <summary>From left to right.</summary>
    public int order = -1;
    /// <summary>Needs the room of the others when it is looked at.</summary>
    public bool expand = true;
    /// <summary>Its place is half the size, in the root's units.</summary>
    public Node extentTransform;
    /// <summary>So much further a hand still hits it.</summary>
    public Vector2 triggerBuffer;
    /// <summary>Cannot be left at the moment.</summary>
    public bool busy;

    public ZiruvodoViewer viewer;
    public Node root;
    public ScreenTrigger trigger;
    public bool locked, visible;
    public float shift, shiftTarget, shiftVelocity;

    public ZiruvodoSounds sounds => viewer.sounds;
    protected static float aspect => View.width / (float)View.height;
    protected bool isInspected => viewer.viewing && viewer.current == this;

    public int CompareTo(Ephemeron other) => order.CompareTo(other.order);

    protected override void Create()
    {
        root = Find("Root");
        trigger = Find("Trigger").Get<ScreenTrigger>();
        // Shows nothing, and is told before each picture.
        node.GetOrAdd<Renderer>().neverCulled = true;
    }

    // ---- its place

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

    /// <summary>Half its size, as shares of the picture.</summary>
    public virtual Vector2 GetExtent()
    {
        var (half, scale) = (extentTransform.LocalPosition, root.LocalScale);
        return new Vector2(half.X * scale.X / aspect, half.Y * scale.Y);
    }

    public virtual void Shift()
    {
        if (viewer.current != this) shiftTarget = order < viewer.current.order ? -1 : 1;
    }

    public virtual void Unshift() => shiftTarget = 0;

    protected override void Update()
    {
        shift = Maths.DampedSpring(shift, shiftTarget, ref shiftVelocity, smoothing);
        root.LocalPosition = new Vector3(Maths.Quantize(shift * aside, 1f / View.width), 0, 0);
    }

    public virtual void Layout()
    {
        var extent = GetExtent();
        trigger.max = extent + triggerBuffer / new Vector2(aspect, 1);
        trigger.min = -trigger.max;
        UpdateLock();
    }

    public void UpdateLock() => locked = condition != "" && !ZiruvodoUtility.debug && !GameStateManager.CheckCondition(condition, false);

    // ---- what is done with it

    public virtual void Configure() { }
    public virtual void Deserialize(Note note) { }
    /// <summary>All new notes are there.</summary>
    public virtual void Written() { }
    /// <summary>As it lies there when nobody looks at it.</summary>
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

    // ---- mouse and finger

    public virtual void TouchPress() { }
    public virtual void TouchUpdate() { }
    public virtual void TouchRelease() { }
    public virtual void OnPointerPress() { }
    public virtual void OnPointerRelease() { }

    public virtual void OnPointerReleaseAsButton()
    {
        if (!viewer.dragged) Choose();
    }

    public virtual void OnTap()
    {
        if (!(Touches.enabled && viewer.dragged)) Choose();
    }

    void Choose()
    {
        if (viewer.current != this) viewer.Select(this, false, false);
        else if (viewer.viewing) SelectPosition(NormalizedPoint(Pointer.position));
        else viewer.Inspect();
    }

    /// <summary>From the lower left corner to the upper right one.</summary>
    public virtual void SelectPosition(Vector2 p) { }

    Vector2 Place => new(node.Position.X, node.Position.Y);
    public virtual Vector2 NormalizedPoint(Vector2 p) => Vector2.Clamp((p - Place + trigger.max) / (2 * trigger.max), Vector2.Zero, Vector2.One);

    public virtual bool ContainsPoint(Vector2 p)
    {
        var away = Vector2.Abs(p - Place);
        return away.X <= trigger.max.X && away.Y <= trigger.max.Y;
    }
}
