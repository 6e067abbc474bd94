namespace Quindle;

// Records and status codes of the platform. Codes that are not listed are kept as numbers.

public enum RequestStatus { Ok = 0, ErrorUnknown = 1000, ErrorLimitExceeded = 1002, ErrorNetwork = 1003, ErrorPlatformNotInitialized = 1004 }

public enum PlayerIdentityStatus { Ok, NotFound, Unavailable }

public enum LeaderboardStatus
{
    Ok = 0, ErrorUnknown = 1000, ErrorUnknownLeaderboard = 1001, ErrorNetwork = 1003, ErrorPlatformNotInitialized = 1004, ErrorUserProfileNotSelected = 1005,
    ErrorInterruptedByProfileSwitch = 1006, ErrorIO = 1008, ErrorInternal = 1009, ErrorValidation = 1010, ErrorTimedOut = 1011, ErrorEntryNotFound = 2000,
}

public enum FetchDirection { Before, After }

public sealed record PlayerIdentity(string playerId, string handle);
public sealed record PlayerIdentityResult(PlayerIdentityStatus status, PlayerIdentity playerIdentity);
public sealed record GetPlayerIdentitiesResult(RequestStatus status, string description, Dictionary<string, PlayerIdentityResult> identities);

public sealed record LeaderboardEntry(int position, int rank, long score, PlayerIdentity playerIdentity);
public sealed record LeaderboardEntryPage(string startCursor, string endCursor, bool hasMoreBeforeStart, bool hasMoreAfterEnd, List<LeaderboardEntry> leaderboardEntries);
public sealed record LeaderboardEntriesResult(LeaderboardStatus status, LeaderboardEntryPage page = null);
public sealed record LeaderboardEntryResult(LeaderboardStatus status, LeaderboardEntry entry = null);
public sealed record LeaderboardInfo(int count, string name);
public sealed record LeaderboardInfoResult(LeaderboardStatus status, LeaderboardInfo leaderboardInfo = null);

/// <summary>The platform's values for crash reports.</summary>
public sealed record CrashReportConfig(string projectId, string guid, List<CrashReportConfig.AbInfo> abList)
{
    public sealed record AbInfo(string testId, string cellId);
}
