namespace Engine;

/// <summary>Overloads for doubles, so that movements driven by <see cref="Clock.Time"/> are as smooth after a week as on the first day.</summary>
public static class MathFExtensions
{
    extension(MathF)
    {
        public static float Sin(double x) => (float)Math.Sin(x);
        public static float Cos(double x) => (float)Math.Cos(x);
        public static (float Sin, float Cos) SinCos(double x) => ((float)Math.Sin(x), (float)Math.Cos(x));
    }
}
