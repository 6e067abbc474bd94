/*
 * Answers the calls of the Quindle SDK from dictionaries in memory. Call returns simple values at
 * once; for the other requests it returns null and queues an answer, which a background thread
 * hands to the callback. Slots and statistics change on the calling thread during Call, not when
 * the answer arrives. InMemoryPartner also stands for the player and configuration objects, while
 * InMemoryPartnerObject carries the fields of results. InMemoryPartnerHost installs the simulation
 * as the bridge of SdkProvider.
 */
using System.Collections.Concurrent;
using System.Text.Json;
using Quindle;

namespace Clv;

/// <summary>The platform of a partner, simulated in memory: one player, save slots, statistics and a leaderboard. Callbacks run on a thread of its own.</summary>
public sealed class InMemoryPartner : IPartnerBridge, IPartnerObject, IDisposable
{
    /// <summary>
    /// The leaderboard has positions 0 to 23, with the player in the middle, at 12.
    /// </summary>
    const int Ok = 0, SlotConflict = 1, StatNotFound = 1001, NoProfile = 1005, NotValid = 1010, EntryCount = 24;

    /// <summary>
    /// Drained by a single thread, first in, first out, so callbacks never overlap and arrive in
    /// the order of the requests.
    /// </summary>
    readonly BlockingCollection<Action> pendingAnswers = [];
    /// <summary>
    /// Contents are Base64 text. An entry in otherDeviceSlots puts the slot of the same name in
    /// conflict until resolveConflict removes it.
    /// </summary>
    readonly ConcurrentDictionary<string, string> slots = new(), otherDeviceSlots = new();
    readonly ConcurrentDictionary<string, long> stats = new();
    /// <summary>
    /// Read when an event is delivered, not when it is raised, so it must be registered by then.
    /// </summary>
    IPartnerCallback eventCallback;

    /// <summary>Delay of each answer, in milliseconds.</summary>
    public int Delay;
    /// <summary>
    /// Checked when a request is made, so answers already queued still arrive. Delay and
    /// ReturnsInvalidData are read at delivery and affect queued answers too.
    /// </summary>
    public bool NeverAnswers;
    public bool ReturnsInvalidData;
    public string PlayerId = "PLAYER00000000000000000012", Handle = "Number 12", Guid = "guid";
    /// <summary>
    /// Written under a lock on the list itself; code that reads it while calls may come in from
    /// another thread needs the same lock.
    /// </summary>
    public readonly List<string> Calls = [];

    public InMemoryPartner() => new Thread(ProcessAnswers) { IsBackground = true, Name = "Partner" }.Start();

    public object Activity => this;
    public IPartnerObject Create(string name) => this;
    public object Read(string field) => null;
    /// <summary>
    /// Answers already queued are still delivered, then the thread ends. Requests that queue an
    /// answer after this throw.
    /// </summary>
    public void Dispose() => pendingAnswers.CompleteAdding();

    /// <summary>Simulates a save on another device, which conflicts with this slot.</summary>
    public void SaveFromOtherDevice(string slot, byte[] content) => otherDeviceSlots[slot] = Convert.ToBase64String(content);

    public void RaiseEvent(string eventId, string message = "")
    {
        string text = JsonSerializer.Serialize(new Event.QuindleEvent { eventId = eventId, eventMsg = message }, JsonRecords.Default.Options);
        pendingAnswers.Add(() => eventCallback.Invoke("onQdEvent", text));
    }

    void ProcessAnswers()
    {
        foreach (var answer in pendingAnswers.GetConsumingEnumerable())
        {
            if (Delay > 0) Thread.Sleep(Delay);
            answer();
        }
    }

    object AnswerLater(object callback, params object[] results)
    {
        if (!NeverAnswers) pendingAnswers.Add(() => ((IPartnerCallback)callback).Invoke("onResult", ReturnsInvalidData ? ["?", "%", "%"] : results));
        return null;
    }

    public object Call(string operation, params object[] arguments)
    {
        // Logs the operation with its first argument if that is a number or string, otherwise with
        // the second if that is a number. Reading slot "a" gives "readSlot a"; a lone callback
        // adds nothing.
        lock (Calls) Calls.Add(operation + (arguments.FirstOrDefault() is int or string ? " " + arguments[0] : arguments.Length > 1 && arguments[1] is int ? " " + arguments[1] : ""));
        string name = arguments.FirstOrDefault() as string;
        switch (operation)
        {
            case "registerQuindleCallback": eventCallback = (IPartnerCallback)arguments[0]; return null;
            case "getQdgSdkVersion": return "2.4";
            case "getTolvanSdkVersion": return "1.0";
            // Returning this object sends follow-up calls, such as getProjectId here or
            // getPlayerId for the player, back into the same switch.
            case "getCrashReporterConfig": return this;
            case "getProjectId": return "placeholder";
            case "getGuid": return Guid;
            case "getAbTestCount": return 0;
            // A null PlayerId simulates having no player; getCurrentPlayerEntry then answers
            // NoProfile.
            case "getCurrentPlayer": return PlayerId == null ? null : this;
            case "getPlayerId": return PlayerId;
            case "getHandle": return Handle;
            case "getPlayerIdentities": return AnswerLater(arguments[1], CreateObject(("status", Ok), ("playerIdentities", new InMemoryPartnerObject.List(((string[])arguments[0]).Select(GetIdentity)))));

            case "getSlotIds": return AnswerLater(arguments[0], Ok, new InMemoryPartnerObject.List(slots.Keys.Order()));
            case "saveSlot": return AnswerUnlessConflict(name, arguments[2], () => slots[name] = (string)arguments[1]);
            case "readSlot": return AnswerUnlessConflict(name, arguments[1], () => { });
            case "deleteSlot": return AnswerUnlessConflict(name, arguments[1], () => slots.TryRemove(name, out _));
            case "resolveConflict":
                // The removal comes first, so the conflict ends whichever version is chosen: 1
                // takes over the other device's content, any other number keeps the local one.
                if (otherDeviceSlots.TryRemove(name, out string remote) && (int)arguments[1] == 1) slots[name] = remote;
                return AnswerLater(arguments[2], Ok, null, null);

            case "submitStat" or "submitStatNow":
                // Values add up: submitting 10 and then 5 gives 15. Only submitStatNow reports the
                // total back.
                stats.AddOrUpdate(name, (long)arguments[1], (_, total) => total + (long)arguments[1]);
                return operation == "submitStat" ? null : AnswerLater(arguments[2], CreateObject(("status", Ok), ("statName", name), ("submittedStatValue", arguments[1]), ("aggregatedStatValue", stats[name])));
            case "getAggregatedStat":
                return AnswerLater(arguments[1], stats.TryGetValue(name, out long total) ? CreateObject(("status", Ok), ("statName", name), ("aggregatedStatValue", total)) : CreateObject(("status", StatNotFound)));

            case "getTopEntries": return AnswerPage(arguments[2], 0, (int)arguments[1]);
            case "getMoreEntries":
                if (!int.TryParse((string)arguments[1], out int startPosition)) return AnswerLater(arguments[4], CreateObject(("status", NotValid)));
                int count = (int)arguments[2];
                // The cursor's own position is left out. Direction 0 with cursor 10 and count 4
                // gives positions 6 to 9; with cursor 3 and count 10, only 0 to 2 remain. The
                // other direction starts at 11 for cursor 10.
                return (int)arguments[3] == 0 ? AnswerPage(arguments[4], Math.Max(startPosition - count, 0), Math.Min(count, startPosition)) : AnswerPage(arguments[4], startPosition + 1, count);
            // Count 10 starts at 12 - 5 = 7 and ends at 16, count 5 covers 10 to 14. A start below
            // 0 is clamped by AnswerPage.
            case "getEntriesAroundCurrentPlayer": return AnswerPage(arguments[2], EntryCount / 2 - (int)arguments[1] / 2, (int)arguments[1]);
            case "getCurrentPlayerEntry": return AnswerLater(arguments[1], PlayerId == null ? CreateObject(("status", NoProfile)) : CreateEntry(EntryCount / 2));
            case "getLeaderboardInfo": return AnswerLater(arguments[1], CreateObject(("status", Ok), ("count", EntryCount), ("name", name)));
            default: return null;
        }
    }

    /// <summary>If another device has saved the slot as well, reports both versions instead of doing anything.</summary>
    object AnswerUnlessConflict(string slot, object callback, Action action)
    {
        bool hasConflict = otherDeviceSlots.TryGetValue(slot, out string remote);
        if (!hasConflict) action();
        // The slot is read after the action, so a save answers with the new content and a deletion
        // with null. The remote version is null unless there is a conflict.
        return AnswerLater(callback, hasConflict ? SlotConflict : Ok, slots.GetValueOrDefault(slot), remote);
    }

    InMemoryPartnerObject GetIdentity(string id) => id == PlayerId ? CreateObject(("status", Ok), ("playerId", id), ("handle", Handle)) : CreateObject(("status", 1), ("playerId", id));

    object AnswerPage(object callback, int first, int count)
    {
        // Clamping the start first keeps EntryCount - first from going negative, which the next
        // Clamp would reject. Start 20 with count 10 yields positions 20 to 23 and nothing more
        // after the end.
        first = Math.Clamp(first, 0, EntryCount);
        var entries = Enumerable.Range(first, Math.Clamp(count, 0, EntryCount - first)).Select(CreateEntry).ToList();
        return AnswerLater(callback, CreateObject(("status", Ok), ("startCursor", $"{first}"), ("endCursor", $"{first + entries.Count - 1}"),
            ("hasMoreBeforeStart", first > 0), ("hasMoreAfterEnd", first + entries.Count < EntryCount), ("entries", new InMemoryPartnerObject.List(entries))));
    }

    /// <summary>
    /// Scores fall by 18 per position, from 4800 at position 0 to 4584 for the player at 12. Ranks
    /// start at 1, positions at 0.
    /// </summary>
    InMemoryPartnerObject CreateEntry(int position) => CreateObject(("status", Ok), ("position", position), ("rank", position + 1), ("score", (long)(4800 - 18 * position)),
        ("playerId", position == EntryCount / 2 ? PlayerId : $"RIVAL{position:00}"), ("handle", position == EntryCount / 2 ? Handle : ""));

    static InMemoryPartnerObject CreateObject(params (string, object)[] fields) => new(fields);
}

/// <summary>An object returned by the platform, with fields by name.</summary>
public sealed class InMemoryPartnerObject(params (string name, object value)[] fields) : IPartnerObject
{
    /// <summary>
    /// Find returns a default tuple if no name matches, so an unknown field reads as null instead
    /// of throwing.
    /// </summary>
    public object Read(string field) => Array.Find(fields, candidate => candidate.name == field).value;
    public object Call(string operation, params object[] arguments) => null;

    public sealed class List(IEnumerable<object> items) : IPartnerObject
    {
        /// <summary>
        /// Copied at once, so that the list is a snapshot: later changes to the slots do not alter
        /// an answer already queued.
        /// </summary>
        readonly object[] items = [.. items];
        public object Read(string field) => null;
        /// <summary>
        /// Anything but "size" is taken as access by index, and the first argument must then be a
        /// valid int.
        /// </summary>
        public object Call(string operation, params object[] arguments) => operation == "size" ? items.Length : items[(int)arguments[0]];
    }
}

/// <summary>Connects <see cref="SdkProvider"/> to a simulated platform, unless it has one already.</summary>
[Order(-1)]
public class InMemoryPartnerHost : VexelBehavior
{
    protected override void Create() => SdkProvider.Bridge ??= new InMemoryPartner();
}
