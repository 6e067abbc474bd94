namespace Clv;

/// <summary>Interpolates from a to b while v runs from bias to bias + scale.</summary>
public static class Lerp
{
    public enum LerpType { Linear, EaseIn, EaseOut, EaseInOut }

    public static float Linear(float a, float b, float v, float bias = 0, float scale = 1) => Blend(a, b, GetProgress(v, bias, scale));

    /// <summary>Fast at first, slow at the end.</summary>
    public static float EaseIn(float a, float b, float v, float bias = 0, float scale = 1) =>
        Blend(a, b, MathF.Sin(GetProgress(v, bias, scale) * MathF.PI / 2));

    /// <summary>Slow at first, fast at the end.</summary>
    public static float EaseOut(float a, float b, float v, float bias = 0, float scale = 1) =>
        Blend(a, b, 1 - MathF.Cos(GetProgress(v, bias, scale) * MathF.PI / 2));

    /// <summary>Slow at both ends.</summary>
    public static float EaseInOut(float a, float b, float v, float bias = 0, float scale = 1) =>
        Blend(a, b, (1 - MathF.Cos(GetProgress(v, bias, scale) * MathF.PI)) / 2);

    public static float ByType(LerpType type, float a, float b, float v, float bias = 0, float scale = 1) => type switch
    {
        LerpType.EaseIn => EaseIn(a, b, v, bias, scale),
        LerpType.EaseOut => EaseOut(a, b, v, bias, scale),
        LerpType.EaseInOut => EaseInOut(a, b, v, bias, scale),
        _ => Linear(a, b, v, bias, scale),
    };

    static float GetProgress(float v, float bias, float scale) => Math.Clamp((v - bias) / scale, 0, 1);
    static float Blend(float a, float b, float weight) => weight * b + (1 - weight) * a;
}
