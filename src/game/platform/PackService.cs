namespace Clv;

public enum PackStatus { Pending, Retrieving, Available, Loading, Loaded, Failed, WaitingForWifi }

/// <summary>A pack that is being downloaded, or loaded into memory.</summary>
public class PackRequest : Wait
{
    public PackStatus Status;
    public float DownloadProgress;
    public bool IsDone => Status is PackStatus.Available or PackStatus.Loaded or PackStatus.Failed;
    public override bool KeepWaiting => !IsDone;
    public virtual void AttemptCancel() { }
}

/// <summary>The question whether mobile data may be used, and the player's answer.</summary>
public class CellularConfirmation : Wait
{
    public bool IsAnswered = true, IsAccepted;
    public override bool KeepWaiting => !IsAnswered;
}

/// <summary>Provides the packs that contain the scenes. In this version, all of them come with the game.</summary>
public class PackService
{
    public static PackService Main = new();

    public virtual bool IsDownloaded(string pack) => true;
    public virtual PackRequest Download(string pack) => new() { Status = PackStatus.Available, DownloadProgress = 1 };
    public virtual PackRequest Load(string pack) => new() { Status = PackStatus.Loaded };
    /// <summary>For versions that load packs into memory: removes one, with everything that was loaded from it.</summary>
    public virtual Wait Unload(PackRequest pack) => Wait.Frame;
    public virtual CellularConfirmation ConfirmCellular() => new();
}
