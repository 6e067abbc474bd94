namespace Clv;

/// <summary>A text and the seconds that it stays; infinity holds it until something else happens.</summary>
public record SubtitleLine(string text, float time, float gap);

/// <summary>One of four that compete for the caption. It holds at most one line.</summary>
public class SubtitleLayer(string name)
{
    public readonly string name = name;
    public int suppressions;
    public float speed = 8;
    public SubtitleLine line;
    /// <summary>Changed since the caption last looked.</summary>
    public bool pendingUpdate;
    /// <summary>Shown and hidden without waiting for a fade.</summary>
    public bool immediate;

    public bool suppressed => suppressions > 0;
    public bool hasLine => line != null && !suppressed;
    public override string ToString() => name;

    public void Suppress()
    {
        pendingUpdate |= suppressions == 0;
        suppressions++;
    }

    /// <summary>Lifts one suppression; the line that waited below shows again.</summary>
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

    /// <summary>Whether something changed since the last look.</summary>
    public bool TakeUpdate()
    {
        bool was = pendingUpdate;
        pendingUpdate = false;
        return was;
    }
}
