namespace Clv;

/// <summary>Something on the screen layer that is drawn on whole pixels, wherever it really is.</summary>
public class Fragspace : VexelBehavior
{
    public bool quantized;
    /// <summary>Size of the picture in its own pixels, and of one pixel as a share of it.</summary>
    public Vector2 view, frag;
    Vector3 realPosition;
    int snappedFrame = -1;

    public Fragspace() => MeasureView();

    /// <summary>Who is not drawn himself asks for it.</summary>
    protected void MeasureView()
    {
        view = new Vector2(View.width, View.height);
        frag = Vector2.One / view;
    }

    protected override void BeforeDraw(Camera camera)
    {
        var before = view;
        MeasureView();
        if (view != before) node.SendDown("OnScreenResize");
        if (quantized) Quantize();
    }

    /// <summary>Until the end of the frame; a second camera finds it in place already.</summary>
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

    /// <summary>The nearest pixel, or its middle.</summary>
    public static Vector2 Quantize(Vector2 p, bool half)
    {
        var pixel = new Vector2(1f / View.width, 1f / View.height);
        var snapped = new Vector2(Maths.Quantize(p.X, pixel.X), Maths.Quantize(p.Y, pixel.Y));
        return half ? snapped + pixel / 2 : snapped;
    }

    public static Vector3 Quantize(Vector3 p, bool half) => new(Quantize(new Vector2(p.X, p.Y), half), p.Z);
}
