namespace Clv;

/// <summary>A text and its duration in seconds. With infinity it stays until its layer changes or a more important layer has a line. The gap is stored, but not used.</summary>
public record SubtitleLine(string text, float time, float gap);

/// <summary>One of four layers that compete for the caption. It holds at most one line.</summary>
public class SubtitleLayer(string name)
{
    public readonly string name = name;
    public int suppressions;
    /// <summary>Stored, but not used.</summary>
    public float speed = 8;
    public SubtitleLine line;
    /// <summary>Whether the layer has changed since <see cref="Subtitler"/> last checked.</summary>
    public bool pendingUpdate;
    /// <summary>Whether the line appears and disappears without a fade.</summary>
    public bool immediate;

    public bool suppressed => suppressions > 0;
    public bool hasLine => line != null && !suppressed;
    public override string ToString() => name;

    public void Suppress()
    {
        pendingUpdate |= suppressions == 0;
        suppressions++;
    }

    /// <summary>Removes one suppression. When none remains, the layer's line can be shown again.</summary>
    public void UnSuppress()
    {
        pendingUpdate |= suppressions == 1;
        suppressions = Math.Max(suppressions - 1, 0);
    }

    public void Clear(bool immediate) => SetLine(null, immediate);

    public void SetLine(SubtitleLine line, bool immediate)
    {
        this.line = line;
        this.immediate = immediate;
        pendingUpdate = true;
    }

    /// <summary>Returns whether the layer has changed since the last check, and clears <see cref="pendingUpdate"/>.</summary>
    public bool ConsumeUpdate()
    {
        bool wasPending = pendingUpdate;
        pendingUpdate = false;
        return wasPending;
    }
}
