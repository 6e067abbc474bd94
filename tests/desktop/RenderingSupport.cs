using Engine.Desktop;

namespace Tests;

/// <summary>Tests that draw. They are skipped, with the reason, where nothing can be drawn.</summary>
sealed class RenderingFactAttribute : FactAttribute { public RenderingFactAttribute() => Skip = RenderingSupport.missing; }

sealed class RenderingTheoryAttribute : TheoryAttribute { public RenderingTheoryAttribute() => Skip = RenderingSupport.missing; }

static class RenderingSupport
{
    public static readonly string missing = WhyNot();

    static string WhyNot()
    {
        using var tried = new Window("", (64, 64), true);
        return tried.Renderer == null ? "OpenGL 3.3 is not available" : null;
    }
}
