namespace Clv;

public enum GestureBlendMode { Off, Auto, Blend, BlendManual }

/// <summary>Keeps the gestures of one layer from fighting each other.</summary>
public class GestureBlend
{
    public int layer;
}
