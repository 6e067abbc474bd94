/*
 * Collects the text of the debug overlay as a sequence of lines, from the frame rate at the bottom
 * to the log at the top. UpdateLines requests it once per frame while the overlay is visible, and
 * stops placing lines when the height is used up, so what comes last here is the first to be cut
 * off. Sections whose manager does not exist or that have nothing to show are left out.
 */
using System.Globalization;

namespace Clv;

// The lines of the overlay, from bottom to top.
public partial class DebugInfo
{
    /// <summary>
    /// Opening tags only. The lines that use them have to append the closing tag themselves.
    /// </summary>
    const string PropertyColour = "<color=#c9fff1>", ScriptColour = "<color=#ffebab>";

    /// <summary>
    /// Must be enumerated just once per frame, because UpdateTouch counts taps as a side effect.
    /// </summary>
    IEnumerable<string> GetLines()
    {
        yield return UpdateFps();
        // An empty line still takes up the height of one row, and so separates the sections.
        yield return "";
        yield return UpdateLoc();
        yield return UpdateDisplay();
        if (GameSettings.main.epoch == Epoch.Modern) yield return UpdateScale();
        yield return UpdateGraphics();
        if (Viewbox.main.Exists()) yield return UpdateViewbox();
        yield return "VERSION: " + GameStateManager.manifest.version;
        yield return "SCENE: " + Stage.SceneName;
        if (Marker.main.Exists()) yield return "LOCKS: " + Marker.main.lockCount;
        // The pattern rules out null, and Exists then also rules out a manager that has been
        // destroyed.
        if (BlockingManager.main is { } scripts && scripts.Exists())
            yield return $"BLOCKING: F:{scripts.functions.Count} M:{scripts.macros.Count} R:{scripts.references.Count} T:{scripts.threads.Count}";
        yield return $"SCREEN: E:{ScreenElement.count} T:{ScreenTrigger.count}";
        yield return UpdateSelection();
        if (Pointer.enabled)
        {
            yield return "RAYCASTER: " + Pointer.raycaster;
            // With nothing under the pointer, the path is null and only the label is printed.
            yield return "HOVER: " + Pointer.hover?.Path;
            yield return "PRESS: " + (Pointer.overlay ? "*" : "") + Pointer.active?.Path;
        }
        if (Touches.enabled) yield return UpdateTouch();
        yield return UpdateLayers();

        if (message.Length > 0)
        {
            yield return "";
            yield return message;
        }
        if (DebugManager.props is { Count: > 0 } props)
        {
            yield return "";
            foreach (var (name, value) in props) yield return $"{PropertyColour}{name}: {value}</color>";
        }
        foreach (string line in UpdateBlocking()) yield return line;

        yield return "";
        // Reversed because the lines are stacked upwards: the last message ends up lowest, and the
        // first ones are dropped when space runs out.
        foreach (string line in DebugLog.messages.Reverse()) yield return line;
    }

    /// <summary>
    /// The invariant culture keeps the decimal point the same in all languages, so that 1.5 does
    /// not turn into 1,5.
    /// </summary>
    static string Format(string form, params object[] values) => string.Format(CultureInfo.InvariantCulture, form, values);

    /// <summary>
    /// 60 samples of 16667 µs average 16667, which is shown as 60.0.
    /// </summary>
    string UpdateFps() => Format("<b>{0:N1}</b> (VSYNC:{1})", fps, GameSettings.main.vSyncCount);

    /// <summary>Identifies the translated text under the pointer, also in scenes with a pointer of their own.</summary>
    static string UpdateLoc()
    {
        // A scene's own cursor counts only while none of these three layers is present. Otherwise
        // the node comes from the ordinary pointer.
        bool usesPointer = !ZadoCursor.main.Exists() || Layer.IsPresent(Layer.SystemUI | Layer.Ziruvodo | Layer.Dialog);
        return "LOC: " + LocUtility.PrintLocData(usesPointer ? Pointer.hover : ZadoActor.active.OrNull()?.node);
    }

    static string UpdateDisplay()
    {
        // An asterisk marks a fallback value, such as 96*. The separate x and y values follow only
        // if they differ, and the layout ratio only if it is not equal to the diagonal.
        string dpi = Format("{0:0.#}{1}", PhysicalDisplay.dpi, PhysicalDisplay.usingFallback ? "*" : "");
        if (!Maths.Approximately(PhysicalDisplay.xdpi, PhysicalDisplay.ydpi)) dpi += Format(" (x:{0:0.#},y:{1:0.#})", PhysicalDisplay.xdpi, PhysicalDisplay.ydpi);
        string layout = Maths.Approximately(ModernSettings.layoutRatio, PhysicalDisplay.diagonal) ? "" : Format(" ({0:0.##})", ModernSettings.layoutRatio);
        // The cast to float avoids an integer division: 1920 x 1080 gives 1.78 instead of 1.
        return Format("DISPLAY: {0}x{1} ASPECT:{2:0.##} ({3:0.##}) DPI:{4} @ {5:0.##}\"{6}", PhysicalDisplay.resolution.X, PhysicalDisplay.resolution.Y,
            Devices.Display.Width / (float)Devices.Display.Height, UISettings.aspectRatioNormalized, dpi, PhysicalDisplay.diagonal, layout);
    }

    static string UpdateScale() => Format("SCALE: {0:0.##} MAIN:{1:0.##} PHYS:{2:0.##} LOC:{3:0.##} FONT:{4}/{5:0.##}",
        ModernSettings.scale, ModernSettings.mainScale, ModernSettings.physicalScale, ModernSettings.locScale, ModernSettings.fontSize, ModernSettings.baseFontSize);

    static string UpdateGraphics()
    {
        string renderInfo = $"{(GraphicsManager.main.Exists() && GraphicsManager.main.texture != null ? "texture" : "(direct)")} {Devices.Display.Width}x{Devices.Display.Height}";
        // The size before this is that of the display. With pixel scaling, the factor and the size
        // of the view are added.
        if (GraphicsManager.pixelScaling) renderInfo += $" S:{GraphicsManager.pixelFactor}x ({View.width}x{View.height})";
        return Format("RENDER: {0} B:{1}", renderInfo, GraphicsManager.brightness);
    }

    static string UpdateViewbox() => Format("VIEWBOX: T:{0:0.00},{1:0.00} R:{2:0.0} S:{3:0.000}", Viewbox.main.offset.X, Viewbox.main.offset.Y, Viewbox.main.angle, Viewbox.main.scale);

    static string UpdateSelection()
    {
        var entries = new List<string>();
        // Follows the linked list from its head. The active entry is marked with * and the top one
        // with ^, so an entry that is both and whose context reads DoorActor is listed as *^Door.
        // An entry without a context shows only its marks.
        for (var selectable = Selectable.head; selectable != null; selectable = selectable.next)
            entries.Add((selectable == Selectable.active ? "*" : "") + (selectable == Selectable.top ? "^" : "")
                + selectable.context?.ToString().Replace("Actor", "").Replace("Tab", "").Replace("Action", ""));
        return $"SELECT: {Selectable.count} {string.Join(", ", entries)}";
    }

    string UpdateTouch()
    {
        // Taps are counted only while the overlay is visible, since nothing else calls this
        // method.
        if (Touches.tapped) tapCount++;
        var delta = Touches.primaryEnd - Touches.primaryStart;
        return Format("{0}: {1}/{2} TAP:{3} POS:{4:0.000},{5:0.000} DELTA:{6},{7} (px)", Touches.primary.isPen ? "PEN" : "TOUCH",
            Touches.touchCount, Touches.touchPeak, tapCount, Touches.position.X, Touches.position.Y, delta.X, delta.Y);
    }

    /// <summary>
    /// One index is used for Layer.layers, Layer.counts and LayerUtility.labels, so the three must
    /// keep the same order and length. Layers that are not present are skipped.
    /// </summary>
    static string UpdateLayers() => "UI: " + string.Join(", ", Enumerable.Range(0, Layer.layers.Length)
        .Where(i => Layer.IsPresent(Layer.layers[i])).Select(i => $"{LayerUtility.labels[i]}:{Layer.counts[i]}"));

    /// <summary>Returns the commands that script threads are waiting for.</summary>
    static IEnumerable<string> UpdateBlocking()
    {
        if (!BlockingManager.main.Exists()) yield break;
        bool hasLines = false;
        foreach (var thread in BlockingManager.main.orderedThreads)
        {
            // Threads without a task are not waiting. The blank line is emitted with the first
            // thread that is, so that it does not appear alone.
            if (thread.task == null) continue;
            if (!hasLines) yield return "";
            hasLines = true;
            yield return $"{ScriptColour}{thread.task.raw}</color>";
        }
    }
}
