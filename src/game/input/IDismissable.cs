namespace Clv;

/// <summary>A window that the Escape key and the gamepad's pause button try to close.</summary>
public interface IDismissable
{
    /// <summary>The highest one is closed first.</summary>
    int dismissOrder { get; }
    /// <summary>Whether to skip this window.</summary>
    bool dismissPass { get; }
    /// <summary>Returns false if it had no effect.</summary>
    bool Dismiss();

    static IDismissable FindHighest() => Stage.FindAll<IDismissable>().Where(d => !d.dismissPass).MaxBy(d => d.dismissOrder);
}
