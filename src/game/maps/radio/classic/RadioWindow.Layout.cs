/*
 * Fits the label text to the screen and arranges the window's parts around it. FindParts collects
 * the nodes at creation, and FitTextSize measures glyph and extent when the window opens or the
 * text or screen size changes. While the window is at least partly visible, Update calls Layout,
 * which turns these measurements into positions and moves switches, knob and needle to match the
 * radio's state. Layout therefore relies on both of the others having run.
 */
namespace Clv.RadioClassic;

// Layout of the radio window, which depends on the size of its labels.
public partial class RadioWindow
{
    const float SwitchSpeed = 8;
    /// <summary>Space for switches and knob on each side of the labels, in glyph widths.</summary>
    const float ColumnsBesideLabels = 16;
    const int MinTextScale = -3;

    Renderer window_r, glow_r;
    Node offset, window, glow, band_g, band_t, band_b, band_m, band_k, power_g, power_t, power_b, power_m, power_k, marker, tune;
    public Node scale;
    public ScreenTrigger trigger_p, trigger_b, trigger_t, trigger_s, trigger_o;
    /// <summary>Positions of the switches, from 0 (AM, or off) to 1.</summary>
    float time_b, time_p;
    /// <summary>
    /// Stops FitTextSize from starting again inside itself if a resize event arrives while it
    /// changes the scale.
    /// </summary>
    bool isMeasuring;
    /// <summary>Movable parts, and the trigger that operates each of them.</summary>
    (Node, ScreenTrigger)[] handles;

    void FindParts()
    {
        labels = Find("Labels").Get<TextMeta>();
        offset = Find("Offset");
        (window, glow) = (offset.Find("Window"), offset.Find("Glow"));
        (window_r, glow_r) = (window.Get<Renderer>(), glow.Get<Renderer>());
        band_g = offset.Find("Band");
        (band_t, band_b, band_m, band_k) = (band_g.Find("BandSocketTop"), band_g.Find("BandSocketBottom"), band_g.Find("BandSocketMiddle"), band_g.Find("BandKnob"));
        power_g = offset.Find("Power");
        (power_t, power_b, power_m, power_k) = (power_g.Find("PowerSocketTop"), power_g.Find("PowerSocketBottom"), power_g.Find("PowerSocketMiddle"), power_g.Find("PowerKnob"));
        scale = offset.Find("Scale");
        marker = scale.Find("Marker");
        tune = offset.Find("Tune");
        trigger_p = offset.Find("TriggerPower").Get<ScreenTrigger>();
        trigger_b = offset.Find("TriggerBand").Get<ScreenTrigger>();
        trigger_t = offset.Find("TriggerTune").Get<ScreenTrigger>();
        trigger_s = offset.Find("TriggerScale").Get<ScreenTrigger>();
        trigger_o = Find("TriggerBlock").Get<ScreenTrigger>();
        handles = [(power_k, trigger_p), (band_k, trigger_b), (tune.Find("Notch"), trigger_t), (marker, trigger_s)];
    }

    /// <summary>Highlights the part that is under the pointer, or selected by the gamepad.</summary>
    void HighlightActivePart()
    {
        // While the pointer is pressed, the part where the press began counts, so a knob stays
        // highlighted when the drag leaves it.
        var activeNode = Gamepad.enabled ? SelectedTrigger.OrNull()?.node : Pointer.pressed ? Pointer.active : Pointer.hover;
        foreach (var (handle, trigger) in handles)
            handle.GetInChildren<Renderer>().material.colour = trigger.node == activeNode ? ColorTheme.focus : ColorTheme.option;
    }

    /// <summary>Reduces the text size until the window fits the screen, or the minimum is reached.</summary>
    void FitTextSize()
    {
        if (isMeasuring) return;
        isMeasuring = true;
        // Tries the scales 0, -1, -2 and -3 in turn, and accepts -3 even if the window is still
        // too wide.
        for (labels.scale = 0; ; labels.scale--)
        {
            labels.ReInstall();
            // A fixed cell keeps the columns of both rows aligned, whatever the language does with spaces.
            labels.render.cell = default;
            labels.render.cell = glyph = labels.GetCharSize("M");
            extent = labels.render.Measure() / 2;
            // Both sides are half widths. With a view 480 wide the limit is 237.6; glyphs 6 wide
            // take 96 for the columns, which leaves 141.6 for half the labels.
            if (extent.X + ColumnsBesideLabels * glyph.X <= View.width * 0.495f || labels.scale == MinTextScale) break;
        }
        isMeasuring = false;
    }

    void OnTextResize() => FitTextSize();

    void Layout()
    {
        // At a speed of 8 per second, a switch takes an eighth of a second from one end to the
        // other.
        time_b = Motion.MoveTowards(time_b, (int)Radio.main.band, SwitchSpeed * Clock.Delta);
        time_p = Motion.MoveTowards(time_p, Radio.main.power ? 1 : 0, SwitchSpeed * Clock.Delta);
        Vector2 frag = View.frag, g = glyph * frag.Y, e = extent * frag.Y;
        // Trigger widths are measured with frag.X, whereas positions and part sizes use frag.Y and
        // get their horizontal correction from the scale of offset.
        float aspect = frag.X / frag.Y, glyphWidth = glyph.X * frag.X;
        // Positions are in screen heights, in both directions.
        offset.LocalScale = new Vector3(aspect, 1, 1);

        float x = 4 * g.X + e.X + e.Y;
        PlaceTrigger(trigger_t, x, new Vector2(6 * glyphWidth, g.Y + e.Y));
        PlacePart(tune, x, new Vector3(g.Y + e.Y, g.Y + e.Y, 1));
        // The notch turns from 180 degrees at 0 through 0 degrees in the middle to -180 at 1, so
        // both ends of the dial look the same.
        tune.LocalEuler = new Vector3(0, 0, 180 - 360 * Math.Clamp(Radio.main.frequencySmoothed, 0, 1));

        // Counted in glyph widths from the left edge of the labels, the band trigger covers 0 to
        // 6, the power trigger 7 to 13, and the window ends at 16.
        x = -(3 * g.X + e.X);
        PlaceTrigger(trigger_b, x, new Vector2(3 * glyphWidth, g.Y + e.Y));
        PlacePart(band_g, x, new Vector3(0.5f * g.Y, 0.5f * g.Y, 1));
        PlaceSocket(band_t, band_b, band_m);
        // AM puts the knob at 2 and FM at -2, the positions that PlaceSocket gives to the two ends
        // of the socket.
        band_k.LocalPosition = new Vector3(0, 2 - 4 * time_b, 0);

        x = -(10 * g.X + e.X);
        PlaceTrigger(trigger_p, x, new Vector2(3 * glyphWidth, g.Y + e.Y));
        PlacePart(power_g, x, new Vector3(0.6f * g.Y, 0.6f * g.Y, 0.01f));
        PlaceSocket(power_t, power_b, power_m);
        power_k.LocalEuler = new Vector3(70 * time_p - 35, 0, 0);

        x = -0.5f * g.X;
        // This reaches three glyph widths past each end of the scale, so the ends are easy to hit;
        // RadioScale clamps what lies beyond.
        PlaceTrigger(trigger_s, x, new Vector2(frag.X * (extent.X - 2 * glyph.X), g.Y + e.Y));
        PlacePart(scale, x, new Vector3(e.X - 5 * g.X, 0.5f * g.Y, 1));
        // The marker is a child of scale, so dividing by the height just set there cancels it.
        marker.LocalScale = new Vector3(g.X, (2 * g.Y + e.Y) / scale.LocalScale.Y, 1);
        // Maps 0 to 1 onto -1 to 1, so 0.25 becomes -0.5. RadioScale does the reverse for the
        // pointer, and the two must stay in step.
        marker.LocalPosition = new Vector3(2 * Math.Clamp(Radio.main.frequencySmoothed, 0, 1) - 1, 0, 0);

        HighlightActivePart();

        window_r.material.Set("_Alpha", alpha);
        glow_r.material.Set("_Alpha", alpha);
        glow.LocalScale = new Vector3(20 * g.X + e.X, 5 * g.Y + e.Y, 0);
        window.LocalScale = new Vector3(ColumnsBesideLabels * g.X + e.X, 2 * g.Y + e.Y, 1);
    }

    static void PlacePart(Node part, float x, Vector3 size)
    {
        // Only x and y are set; z keeps its value, and with it the part's depth.
        part.LocalPosition = new Vector3(x, 0, part.LocalPosition.Z);
        part.LocalScale = size;
    }

    static void PlaceTrigger(ScreenTrigger part, float x, Vector2 halfSize)
    {
        part.node.LocalPosition = new Vector3(x, 0, part.node.LocalPosition.Z);
        (part.min, part.max) = (-halfSize, halfSize);
    }

    static void PlaceSocket(Node top, Node bottom, Node centre)
    {
        (top.LocalPosition, bottom.LocalPosition) = (new Vector3(0, 2, 0), new Vector3(0, -2, 0));
        centre.LocalScale = new Vector3(1, 2, 1);
    }
}
