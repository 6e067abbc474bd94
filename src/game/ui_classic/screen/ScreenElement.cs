namespace Clv;

/// <summary>Can follow a position in the scene on the Classic screen layer, and move the pointer along.</summary>
public class ScreenElement : VexelBehavior
{
    /// <summary>The enabled elements, in the order in which they were enabled.</summary>
    internal static readonly LinkedList<ScreenElement> all = [];
    public static int count => all.Count;

    /// <summary>Takes precedence over an earlier <see cref="trackPosition"/>.</summary>
    public Node trackTransform;
    public float aspect = 1;
    public bool cursorLock, track;
    /// <summary>Adjusts the final position.</summary>
    public Func<Vector3, Vector3> positionFilter;
    Vector3 _trackPosition;
    Vector2 cursorOffset, lastCursorPosition;
    LinkedListNode<ScreenElement> listNode;

    public Vector3 trackPosition
    {
        get => _trackPosition;
        set
        {
            trackTransform = null;
            track = true;
            _trackPosition = value;
        }
    }

    public static void Clear() => all.Clear();

    protected override void OnEnabled() => listNode = all.AddLast(this);

    protected override void OnDisabled()
    {
        if (listNode?.List == all) all.Remove(listNode);
        cursorLock = false;
    }

    public void UpdateLayer(ScreenLayer layer, bool render)
    {
        var camera = layer.myCamera;
        aspect = camera.aspect;
        if (trackTransform.Exists()) track = true;
        if (track)
        {
            var viewportPoint = camera.WorldToViewport(trackTransform.Exists() ? trackTransform.Position : trackPosition);
            node.Position = viewportPoint with { Z = Maths.Normalize(viewportPoint.Z, camera.near, camera.far) };
        }
        if (positionFilter != null) node.Position = positionFilter(node.Position);
    }

    // ---- pointer

    Vector2 SnappedPosition => Fragspace.Quantize(new Vector2(node.Position.X, node.Position.Y), false);

    /// <summary>From now on the pointer moves along with the element.</summary>
    public void LockCursor()
    {
        cursorLock = true;
        lastCursorPosition = Pointer.position;
        cursorOffset = Pointer.position - SnappedPosition;
    }

    public void ReleaseCursor() => cursorLock = false;

    protected override void Update() => UpdateCursor();

    public void UpdateCursor()
    {
        if (!cursorLock) return;
        cursorOffset += Pointer.position - lastCursorPosition;
        Pointer.position = SnappedPosition + cursorOffset;
        lastCursorPosition = Pointer.position;
    }
}
