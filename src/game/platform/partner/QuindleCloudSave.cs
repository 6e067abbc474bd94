/*
 * Defines the statuses and records of the cloud save slots, and forwards each request to the SDK
 * that SdkProvider returns at that moment. When a request ends with SlotConflict, its result
 * carries both versions, and ResolveConflict then names the one to keep.
 */
using Quindle;

namespace Clv;

/// <summary>The player's save slots in the partner's cloud. Each request completes once, with a status and its data.</summary>
public static class QuindleCloudSave
{
    /// <summary>
    /// The platform's number is cast straight to this enum, so the values must stay as they are: 1
    /// becomes SlotConflict.
    /// </summary>
    public enum CloudSaveStatus
    {
        Ok = 0, SlotConflict = 1, ErrorUnknown = 1000, ErrorUnknownSlotId = 1001, ErrorSlotLimitExceeded = 1002, ErrorNetwork = 1003, ErrorPlatformNotInitialized = 1004,
        ErrorUserProfileNotSelected = 1005, ErrorInterruptedByProfileSwitch = 1006, ErrorSizeLimitExceeded = 1007, ErrorIO = 1008, ErrorInternal = 1009, ErrorValidation = 1010,
    }

    /// <summary>
    /// Sent to the platform as a number, KeepLocal as 0 and KeepRemote as 1, so the order matters.
    /// </summary>
    public enum CloudSaveResolution { KeepLocal, KeepRemote }

    public sealed record SlotInfo(byte[] data)
    {
        /// <summary>
        /// Returns the array itself, not a copy. It is null if the slot came without data.
        /// </summary>
        public byte[] GetDataBytes() => data;
    }

    /// <summary>The versions on this device and in the cloud.</summary>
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
