namespace Clv;

/// <summary>Something on the screen layer that is drawn on whole pixels.</summary>
public class Fragspace : VexelBehavior
{
    public bool quantized;
    public Vector2 view, frag;

    public virtual void Quantize() { }
    public virtual IEnumerator<Wait> Dequantize() { yield break; }
    public static Vector2 Quantize(Vector2 p, bool half) => p;
    public static Vector3 Quantize(Vector3 p, bool half) => p;
}
