using Engine.Desktop;

namespace Tests;

/// <summary>Tests that draw; where nothing can be drawn they are skipped, and say why.</summary>
sealed class PaintedFactAttribute : FactAttribute { public PaintedFactAttribute() => Skip = Paint.missing; }

sealed class PaintedTheoryAttribute : TheoryAttribute { public PaintedTheoryAttribute() => Skip = Paint.missing; }

static class Paint
{
    public static readonly string missing = WhyNot();

    static string WhyNot()
    {
        using var tried = new Window("", (64, 64), true);
        return tried.Painter == null ? "There is no OpenGL 3.3 here" : null;
    }
}
