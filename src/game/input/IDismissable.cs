namespace Clv;

/// <summary>Something that the Escape key closes.</summary>
public interface IDismissable
{
    /// <summary>The highest one is on top.</summary>
    int dismissOrder { get; }
    bool dismissPass { get; }
    /// <summary>False when it refuses.</summary>
    bool Dismiss();

    static IDismissable FindHighest() => Stage.All<IDismissable>().Where(d => !d.dismissPass).MaxBy(d => d.dismissOrder);
}
