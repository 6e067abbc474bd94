using Engine.Desktop;

namespace Tests;

/// <summary>Tests that draw. They are skipped, with the reason, where nothing can be drawn.</summary>
sealed class RenderingFactAttribute : FactAttribute { public RenderingFactAttribute() => Skip = RenderingSupport.SkipReason; }

sealed class RenderingTheoryAttribute : TheoryAttribute { public RenderingTheoryAttribute() => Skip = RenderingSupport.SkipReason; }

static class RenderingSupport
{
    public static readonly string SkipReason = FindSkipReason();

    static string FindSkipReason()
    {
        using var window = new Window("", (64, 64), true);
        return window.Renderer == null ? "OpenGL 3.3 is not available" : null;
    }
}
