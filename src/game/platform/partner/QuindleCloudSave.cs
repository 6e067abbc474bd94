using Quindle;

namespace Clv;

/// <summary>The player's slots with the partner. Each request is answered once, sooner or later, with a status and what belongs to it.</summary>
public static class QuindleCloudSave
{
    public enum CloudSaveStatus
    {
        Ok = 0, SlotConflict = 1, ErrorUnknown = 1000, ErrorUnknownSlotId = 1001, ErrorSlotLimitExceeded = 1002, ErrorNetwork = 1003, ErrorPlatformNotInitialized = 1004,
        ErrorUserProfileNotSelected = 1005, ErrorInterruptedByProfileSwitch = 1006, ErrorSizeLimitExceeded = 1007, ErrorIO = 1008, ErrorInternal = 1009, ErrorValidation = 1010,
    }

    public enum CloudSaveResolution { KeepLocal, KeepRemote }

    public sealed record SlotInfo(byte[] data)
    {
        public byte[] GetDataBytes() => data;
    }

    /// <summary>What the device has, and what the cloud has.</summary>
    public sealed record ConflictResolution(SlotInfo local, SlotInfo remote);
    public sealed record ReadSlotResult(CloudSaveStatus status, SlotInfo slotInfo = null, ConflictResolution conflictResolution = null);
    public sealed record SaveSlotResult(CloudSaveStatus status, ConflictResolution conflictResolution = null);
    public sealed record DeleteSlotResult(CloudSaveStatus status, ConflictResolution conflictResolution = null);
    public sealed record ResolveConflictResult(CloudSaveStatus status);
    public sealed record GetSlotIdsResult(CloudSaveStatus status, List<string> slotIds = null);

    public static Task<GetSlotIdsResult> GetSlotIds() => SdkProvider.GetSdk().GetSlotIds();
    public static Task<SaveSlotResult> SaveSlot(string slotId, SlotInfo content) => SdkProvider.GetSdk().SaveSlot(slotId, content);
    public static Task<ReadSlotResult> ReadSlot(string slotId) => SdkProvider.GetSdk().ReadSlot(slotId);
    public static Task<DeleteSlotResult> DeleteSlot(string slotId) => SdkProvider.GetSdk().DeleteSlot(slotId);
    public static Task<ResolveConflictResult> ResolveConflict(string slotId, CloudSaveResolution resolution) => SdkProvider.GetSdk().ResolveConflict(slotId, resolution);
}
