using Clv;

namespace Ziruvodo.Classic;

// Layout, scrolling, selection and inspection in the strip of documents.
public partial class ZiruvodoViewer
{
    const float SmoothTime = 0.1f, MovementThreshold = 0.01f;
    /// <summary>Distance between documents, in glyph widths.</summary>
    const float Gap = 15;
    /// <summary>Maximum distance between documents, as a fraction of the screen's width.</summary>
    const float MaxGap = 0.16f;
    /// <summary>Change of <see cref="autoInspectTimeout"/> per second: a requested document opens half a second after the strip has come to rest.</summary>
    const float AutoInspectSpeed = 2;

    /// <summary>Whether the cursor moves along with the documents.</summary>
    public bool guidedCursor;
    public float offset, target, velocity;
    bool markInspect;
    float autoInspectTimeout;

    public void Layout()
    {
        if (markTextResize)
            foreach (var text in allTexts)
                if (text.Exists()) text.ReInstall();
        markTextResize = false;
        glyph = textBasis.GetCharSize(null);
        // The finest lines of the documents are an eighth of a glyph wide.
        Material.Global.Set("_ZiruvodoPixel", MathF.Max(1, MathF.Round(glyph.X / 8)));
        float x = 0, spacing = MathF.Min(Gap * glyph.X / View.width, MaxGap);
        foreach (var document in all)
        {
            document.Layout();
            if (document.locked)
            {
                document.Hide();
                continue;
            }
            float halfWidth = document.GetExtent().X;
            document.node.LocalPosition = new Vector3(x + halfWidth, 0, 0);
            document.Show();
            x += 2 * halfWidth + spacing;
        }
        target = offset = current.node.LocalPosition.X;
        ApplyOffset();
    }

    void ApplyOffset() => allTransform.LocalPosition = new Vector3(Maths.Quantize(-offset, 1f / View.width), 0, 0);

    void UpdateStrip()
    {
        offset = Maths.DampedSpring(offset, target, ref velocity, SmoothTime);
        if (Touches.enabled) sounds.shiftVelocity = velocity;
        if (MathF.Abs(velocity) < MovementThreshold && markInspect)
        {
            autoInspectTimeout = Motion.MoveTowards(autoInspectTimeout, 1, AutoInspectSpeed * Clock.Delta);
            if (autoInspectTimeout == 1) Inspect();
        }
        if (guidedCursor && !Gamepad.enabled && MathF.Abs(velocity) > MovementThreshold) Cursor.position -= new Vector2(velocity * Clock.Delta, 0);
        ApplyOffset();
    }

    // ---- selection

    public void Select(string id, bool inspect) => Select(lookup[id], inspect, false);

    public void Select(Ephemeron document, bool inspect, bool immediate)
    {
        SetCurrent(document);
        if (immediate)
        {
            offset = target;
            velocity = 0;
            ApplyOffset();
        }
        else if (!Touches.enabled) sounds.PlayShiftSound();
        markInspect = inspect;
        autoInspectTimeout = 0;
    }

    void SetCurrent(Ephemeron document)
    {
        cursor = all.IndexOf(document);
        markInspect = false;
        current.Defocus();
        current = document;
        current.Focus();
        target = current.node.LocalPosition.X;
        SetVariable(Bookmark, current.id);
    }

    public void Next() => Step(1);
    public void Prev() => Step(-1);

    void Step(int direction)
    {
        for (int i = cursor + direction; i >= 0 && i < all.Count; i += direction)
        {
            if (all[i].locked) continue;
            SetCurrent(all[i]);
            sounds.PlayShiftSound();
            return;
        }
    }

    /// <summary>Returns the available document closest to the centre of the screen, or the one that lies <paramref name="steps"/> positions to the right of it.</summary>
    public Ephemeron Closest(int steps)
    {
        var available = all.FindAll(document => !document.locked);
        var centred = available.MinBy(document => MathF.Abs(document.node.Position.X - 0.5f));
        return available[Math.Clamp(available.IndexOf(centred) + steps, 0, available.Count - 1)];
    }

    // ---- inspection

    public void Inspect()
    {
        markInspect = false;
        if (viewing) return;
        viewing = true;
        DoubleClicks.IgnoreSecondPress();
        foreach (var other in all)
        {
            if (other == current) continue;
            other.trigger.enabled = false;
            if (current.expand) other.Shift();
        }
        current.Enter();
    }

    /// <summary>Puts down the document that the player inspects. If there is none, closes the viewer.</summary>
    public void Escape()
    {
        if (viewing) EndInspection();
        else Hide();
    }

    void EndInspection()
    {
        if (!viewing) return;
        viewing = false;
        foreach (var other in all)
        {
            if (other == current) continue;
            other.trigger.enabled = true;
            other.Unshift();
        }
        current.Exit();
    }
}
