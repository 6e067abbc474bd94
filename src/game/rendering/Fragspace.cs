namespace Clv;

/// <summary>A two-dimensional element on the screen. If <see cref="quantized"/> is set, it is drawn at whole pixels, but keeps its exact position.</summary>
public class Fragspace : VexelBehavior
{
    public bool quantized;
    /// <summary>Size of the screen in game pixels, and the size of one pixel as a fraction of the screen.</summary>
    public Vector2 view, frag;
    Vector3 realPosition;
    int snappedFrame = -1;

    public Fragspace() => MeasureView();

    void MeasureView()
    {
        view = new Vector2(View.width, View.height);
        frag = Vector2.One / view;
    }

    protected override void BeforeDraw(Camera camera)
    {
        var previousView = view;
        MeasureView();
        if (view != previousView) node.SendDown("OnScreenResize");
        if (quantized) Quantize();
    }

    /// <summary>Moves the node to whole pixels until the end of the frame. An earlier camera may have done so already.</summary>
    public virtual void Quantize()
    {
        if (snappedFrame == Clock.Frame) return;
        snappedFrame = Clock.Frame;
        realPosition = node.Position;
        node.Position = Quantize(realPosition, false);
        StartCoroutine(Dequantize());
    }

    public virtual IEnumerator<Wait> Dequantize()
    {
        yield return Wait.EndOfFrame;
        node.Position = realPosition;
    }

    /// <summary>Rounds a position to whole pixels, plus half a pixel if <paramref name="half"/> is set.</summary>
    public static Vector2 Quantize(Vector2 p, bool half)
    {
        var pixel = new Vector2(1f / View.width, 1f / View.height);
        var snapped = new Vector2(Maths.Quantize(p.X, pixel.X), Maths.Quantize(p.Y, pixel.Y));
        return half ? snapped + pixel / 2 : snapped;
    }

    public static Vector3 Quantize(Vector3 p, bool half) => new(Quantize(new Vector2(p.X, p.Y), half), p.Z);
}
