/*
 * Exercises cloud saves, leaderboards, player identities, partner events and profile settings
 * against an in-memory partner. The constructor puts that partner into static fields of
 * SdkProvider, and the static calls made by the tests reach it from there. Requests return tasks,
 * which GetResult waits for, while events raised on the partner stay queued until Stage.Step
 * delivers them to the registered receiver. Dispose clears the static state again. Some tests skip
 * the partner and feed hand-made answer objects straight to the converter, or set a profile
 * directly.
 */
using System.Text;
using Clv;
using Quindle;
using static Clv.QuindleCloudSave;

namespace Tests.Platform;

public class PartnerTests : TestStage
{
    readonly InMemoryPartner partner = new();

    public PartnerTests()
    {
        // Platform and bridge are static, so what an earlier test left there is cleared before
        // this test's partner goes in.
        SdkProvider.Reset();
        (SdkProvider.platform, SdkProvider.Bridge) = (SdkProvider.Platform.Phone, partner);
    }

    public override void Dispose()
    {
        partner.Dispose();
        // The static bridge must not keep pointing at the disposed partner when the next test
        // starts.
        SdkProvider.Reset();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>
    /// Blocks for at most five seconds, so a request that is never answered fails with a
    /// TimeoutException instead of hanging the run. A faulted task throws out of Wait.
    /// </summary>
    static T GetResult<T>(Task<T> answer) => answer.Wait(5000) ? answer.Result : throw new TimeoutException();
    static SlotInfo CreateSlot(string text) => new(Encoding.UTF8.GetBytes(text));
    /// <summary>
    /// Gives null for a missing slot as well as for a slot without data, so tests can compare both
    /// in the same way.
    /// </summary>
    static string GetText(SlotInfo slot) => slot?.data == null ? null : Encoding.UTF8.GetString(slot.data);

    [Fact]
    public void PlayerResolvesConflictOfTwoDevices()
    {
        Assert.Equal(CloudSaveStatus.Ok, GetResult(SaveSlot("a", CreateSlot("here"))).status);
        // This save goes straight to the partner and not through SaveSlot, so the slot now has
        // "here" on this device and "there" elsewhere, and the next read must report a conflict
        // carrying both texts.
        partner.SaveFromOtherDevice("a", Encoding.UTF8.GetBytes("there"));
        var conflict = GetResult(ReadSlot("a"));
        Assert.Equal((CloudSaveStatus.SlotConflict, "here", "there"), (conflict.status, GetText(conflict.conflictResolution.local), GetText(conflict.conflictResolution.remote)));
        Assert.Equal(CloudSaveStatus.Ok, GetResult(ResolveConflict("a", CloudSaveResolution.KeepRemote)).status);
        var resolved = GetResult(ReadSlot("a"));
        // Once the remote side is kept, the slot reads as ordinary data and the conflict part of
        // the answer is null again.
        Assert.Equal((CloudSaveStatus.Ok, "there", null), (resolved.status, GetText(resolved.slotInfo), resolved.conflictResolution));
        Assert.Equal(["a"], GetResult(GetSlotIds()).slotIds);
        // Reading an id that was never saved completes normally and yields no data.
        Assert.Null(GetText(GetResult(ReadSlot("unknown")).slotInfo));
    }

    [Fact]
    public void UnreadableAnswerCompletesWithError()
    {
        // The flag spoils the answers to the four requests below, which use different status
        // enums. Each task must still complete with ErrorUnknown; if a conversion error were lost,
        // GetResult would time out.
        partner.ReturnsInvalidData = true;
        Assert.Equal(CloudSaveStatus.ErrorUnknown, GetResult(ReadSlot("a")).status);
        Assert.Equal(CloudSaveStatus.ErrorUnknown, GetResult(GetSlotIds()).status);
        Assert.Equal(LeaderboardStatus.ErrorUnknown, GetResult(Leaderboards.GetTopEntries("board", 3)).status);
        Assert.Equal(RequestStatus.ErrorUnknown, GetResult(QuindlePlayerIdentity.GetPlayerIdentities(["a"])).status);
    }

    [Fact]
    public void LeaderboardPagesFollowCursors()
    {
        // Five entries around position 12 run from 12 - 2 = 10 to 12 + 2 = 14, so index 2 is the
        // middle one.
        var page = GetResult(Leaderboards.GetEntriesAroundCurrentPlayer("board", 5)).page;
        Assert.Equal([10, 11, 12, 13, 14], page.leaderboardEntries.Select(entry => entry.position));
        // The entry at index 0 has no handle, which must arrive as null and not as an error.
        Assert.Equal(("Number 12", null), (page.leaderboardEntries[2].playerIdentity.handle, page.leaderboardEntries[0].playerIdentity.handle));
        // The end cursor stands at 14, so two entries after it are 15 and 16. The start cursor
        // stands at 10, so two before it are 8 and 9, still in ascending order.
        Assert.Equal([15, 16], GetResult(Leaderboards.GetMoreEntries("board", 2, page.endCursor, FetchDirection.After)).page.leaderboardEntries.Select(entry => entry.position));
        Assert.Equal([8, 9], GetResult(Leaderboards.GetMoreEntries("board", 2, page.startCursor, FetchDirection.Before)).page.leaderboardEntries.Select(entry => entry.position));
    }

    [Fact]
    public void MissingFieldsOfAnswerAreSkipped()
    {
        static object ToObject(int status) => status;
        // Without an end cursor the status is still read, but the page is dropped as a whole.
        var noEnd = new InMemoryPartnerObject(("status", ToObject(0)), ("startCursor", "0"), ("entries", new InMemoryPartnerObject.List([])));
        Assert.Equal((LeaderboardStatus.Ok, null), (QuindleJavaConverter.ToLeaderboardEntriesResult(noEnd).status, QuindleJavaConverter.ToLeaderboardEntriesResult(noEnd).page));
        // The null entry is left out and its neighbours keep their own ranks, giving 1 and 3
        // rather than 1 and 2.
        var holes = new InMemoryPartnerObject(("status", ToObject(0)), ("startCursor", "0"), ("endCursor", "2"), ("entries", new InMemoryPartnerObject.List([new InMemoryPartnerObject(("rank", 1)), null, new InMemoryPartnerObject(("rank", 3))])));
        Assert.Equal([1, 3], QuindleJavaConverter.ToLeaderboardEntriesResult(holes).page.leaderboardEntries.Select(entry => entry.rank));
        // The answer names the submitted value but has no aggregated one, so the first is passed
        // on and the second becomes null.
        var rejected = QuindleJavaConverter.ToSubmitStatResult(new InMemoryPartnerObject(("status", ToObject(1003)), ("statName", "turns"), ("submittedStatValue", 18L)));
        Assert.Equal((new Stats.StatItem("turns", 18), null), (rejected.submittedStat, rejected.aggregatedStat));
        Assert.Equal(LeaderboardStatus.ErrorUnknown, QuindleJavaConverter.ToLeaderboardInfoResult(null).status);
        // The same player id occurs twice with different statuses. The conversion must end with
        // one identity for "a" instead of failing on the repeated key.
        var twice = new InMemoryPartnerObject(("status", ToObject(0)), ("playerIdentities", new InMemoryPartnerObject.List([new InMemoryPartnerObject(("status", 1), ("playerId", "a")), new InMemoryPartnerObject(("status", 0), ("playerId", "a"))])));
        Assert.Equal(PlayerIdentityStatus.Ok, QuindleJavaConverter.ToGetPlayerIdentitiesResult(twice).identities["a"].status);
    }

    /// <summary>
    /// Turns each callback into a short text, so that one list shows their order. A state change
    /// becomes "previous&gt;current", and a missing or empty id leaves its side blank: signing in
    /// as Ann gives "&gt;Ann".
    /// </summary>
    sealed class EventRecorder : Event.QuindleEventReceiver
    {
        public readonly List<string> Events = [];
        public int Thread;
        public void OnQuindleUIVisible() => Events.Add("visible");
        public void OnQuindleUIHidden() => Events.Add("hidden");

        public void OnUserStateChange(QuindleSdk.QuindleSdkState state)
        {
            Thread = Environment.CurrentManagedThreadId;
            Events.Add($"{state.previousProfile?.gamerProfileId}>{state.currentProfile?.gamerProfileId}");
        }
    }

    /// <summary>
    /// Waiting for the answer to a later request keeps the test from stepping the stage before the
    /// partner has worked through the events, as long as it handles them in order.
    /// </summary>
    void RaiseEvents(params (string id, string message)[] events)
    {
        foreach (var (id, message) in events) partner.RaiseEvent(id, message);
        GetResult(GetSlotIds());
    }

    [Fact]
    public void EventsAreDeliveredInOrderOnGameThread()
    {
        var provider = new Node("Provider").Add<SdkProvider>();
        var listener = new EventRecorder();
        Event.RegisterEventReceiver(listener);
        var lines = new List<string>();
        void RecordLine(LogKind kind, string line)
        {
            // Lines can be written by a thread other than the test's, and List does not support
            // concurrent adds.
            lock (lines) lines.Add(line);
        }
        Log.Written += RecordLine;
        // The first profile carries an access token, which the check of the log lines below looks
        // for.
        RaiseEvents((Event.ON_QUINDLE_UI_VISIBLE, ""), (Event.ON_USER_STATE_CHANGE, """{"currentProfile":{"gamerProfileId":"Ann","quindleAccessToken":"secret"},"previousProfile":{"gamerProfileId":""}}"""),
            (Event.ON_USER_STATE_CHANGE, """{"currentProfile":{"gamerProfileId":"Bob"},"previousProfile":{"gamerProfileId":"Ann"}}"""));
        // The events have been raised but no frame has passed, so the listener must not have been
        // called yet.
        Assert.Empty(listener.Events);
        // Cleared so that the count below covers just the calls made while the events are
        // delivered.
        partner.Calls.Clear();
        Stage.Step();
        Log.Written -= RecordLine;
        Assert.Equal(["visible", ">Ann", "Ann>Bob"], listener.Events);
        Assert.Equal(Environment.CurrentManagedThreadId, listener.Thread);
        // The settings for crash reports are updated when a player signs in or out, not when one player replaces another.
        Assert.Single(partner.Calls, "getCrashReporterConfig");
        Assert.DoesNotContain(lines, line => line.Contains("secret"));

        // The unknown event in the middle ends the delivery for that frame: the first step gives
        // "hidden" and one error with the event's name, and "visible" follows in the next step.
        RaiseEvents((Event.ON_QUINDLE_UI_HIDDEN, ""), ("onSomethingNew", ""), (Event.ON_QUINDLE_UI_VISIBLE, ""));
        Stage.Step();
        Assert.Equal("hidden", listener.Events[^1]);
        Assert.Contains("onSomethingNew", Assert.Single(errors));
        errors.Clear();
        Stage.Step();
        Assert.Equal("visible", listener.Events[^1]);
        Assert.True(provider.Exists());
    }

    [Fact]
    public void EachProfileHasOwnFolderAndLanguage()
    {
        string defaultFolder = SaveGame.GetSaveFolder();
        static void Play(string id, string language, string country) =>
            UserID.quindleProfile = new() { gamerProfileId = id, locale = language == null ? null : new() { language = language, country = country } };

        var folders = new HashSet<string>(StringComparer.OrdinalIgnoreCase) { defaultFolder };
        // "ann" and "Ann" must differ even on a file system that ignores case, hence the
        // case-insensitive set. The ids with separators or a drive must not lead out of the
        // default folder or nest inside it, and 400 characters exceed the usual limit for a file
        // name.
        foreach (string id in (string[])["ann", "Ann", "../ann", "a/b", "C:\\ann", new('x', 400)])
        {
            Play(id, "en", "US");
            string folder = SaveGame.GetSaveFolder();
            // GetDirectoryName returns the parent without a closing separator, so the default
            // folder is trimmed to match.
            Assert.Equal(defaultFolder.TrimEnd(Path.DirectorySeparatorChar), Path.GetDirectoryName(folder));
            Assert.True(folders.Add(folder));
        }
        // Spanish is European just for the country ES, in either case, and Latin American
        // otherwise. Chinese is traditional when the language says Hant; here the country TW alone
        // does not suffice. Languages without a translation and a profile without a locale give
        // English.
        foreach (var (language, country, expectedLanguage) in new[] { ("es", "MX", "latam spanish"), ("ES", "ES", "spanish"), ("es", "", "latam spanish"), ("pt", "PT", "brazilian portuguese"),
            ("zh", "TW", "simplified chinese"), ("zh-Hant", "", "traditional chinese"), ("eng", "", "english"), ("nl", "NL", "english"), (null, null, "english") })
        {
            Play("ann", language, country);
            Assert.Equal(expectedLanguage, UserID.GetProfileLanguage());
        }
    }

    [Fact]
    public void DesktopHasNoPartnerPlatform()
    {
        // Removes the phone platform set by the constructor. Adding the provider then reports an
        // error, and asking for the SDK throws.
        SdkProvider.Reset();
        new Node("Provider").Add<SdkProvider>();
        Assert.Contains("unsupported platform", Assert.Single(errors));
        errors.Clear();
        Assert.Throws<PlatformNotSupportedException>(SdkProvider.GetSdk);
    }
}
