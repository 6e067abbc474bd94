namespace Clv;

public enum PackStatus { Pending, Retrieving, Available, Loading, Loaded, Failed, WaitingForWifi }

/// <summary>A pack on its way to the disk, or from there into the game.</summary>
public class PackRequest : Wait
{
    public PackStatus status;
    public float downloadProgress;
    public bool isDone => status is PackStatus.Available or PackStatus.Loaded or PackStatus.Failed;
    public override bool keepWaiting => !isDone;
    public virtual void AttemptCancel() { }
}

/// <summary>Asks the player whether a paid connection may be used.</summary>
public class CellularConfirmation : Wait
{
    public bool answered = true, accepted;
    public override bool keepWaiting => !answered;
}

/// <summary>Delivers the packs in which scenes come. Here all of them came with the game.</summary>
public class PackService
{
    public static PackService main = new();

    public virtual bool IsDownloaded(string pack) => true;
    public virtual PackRequest Download(string pack) => new() { status = PackStatus.Available, downloadProgress = 1 };
    public virtual PackRequest Load(string pack) => new() { status = PackStatus.Loaded };
    /// <summary>Takes a loaded pack out of memory, with all that came from it.</summary>
    public virtual Wait Unload(PackRequest pack) => Wait.Frame;
    public virtual CellularConfirmation ConfirmCellular() => new();
}
