/*
 * Checks how EventManager behaves when listeners change registrations, fail or are listed twice.
 * The constructor supplies the manager that the static calls rely on. Listeners write a word into
 * a list, and TakeCalls returns and empties it, so that each assertion covers only the calls since
 * the last one.
 */
using Clv;

namespace Tests.State;

public class EventTests : TestStage
{
    readonly List<string> calls = [];

    public EventTests() => new Node("Events").Add<EventManager>();

    string TakeCalls()
    {
        string all = string.Join(' ', calls);
        calls.Clear();
        return all;
    }

    [Fact]
    public void ListenersCanChangeRegistrationsDuringEvent()
    {
        void Once() => calls.Add("once");
        void Late() => calls.Add("late");
        void Leaving()
        {
            calls.Add("leaving");
            // Has to come before the event is raised again, or this listener would call itself
            // without end.
            EventManager.RemoveEventListener("door", Leaving);
            EventManager.RemoveEventListener("door", Removed);
            EventManager.AddEventListener("door", Late);
            EventManager.TriggerEvent("door");
        }
        void Removed() => calls.Add("removed");
        EventManager.AddEventListener("door", Leaving);
        EventManager.AddEventListener("door", Once, true);
        EventManager.AddEventListener("door", Removed);
        // The inner event calls "once" and "late". When the outer one continues, "once" is used
        // up, "removed" is gone, and "late" is not called a second time, because it was added
        // after the outer event began.
        EventManager.TriggerEvent("door");
        // The first listener raises the event again, which calls the remaining listeners and the new one.
        Assert.Equal("leaving once late", TakeCalls());
        EventManager.TriggerEvent("door");
        Assert.Equal("late", TakeCalls());
    }

    [Fact]
    public void ListenerFailureEndsEventAndReachesCaller()
    {
        EventManager.AddEventListener("door", () => calls.Add("once"), true);
        EventManager.AddEventListener("door", () => throw new InvalidOperationException("jammed"));
        EventManager.AddEventListener("door", () => calls.Add("heard"));
        // The exception ends the whole list, so neither "heard" nor the second "door" gets its
        // turn. The one-time listener counts as used although the event failed, which is why the
        // next call does not repeat it.
        Assert.Throws<InvalidOperationException>(() => EventManager.TriggerEvent("door,door"));
        Assert.Throws<InvalidOperationException>(() => EventManager.TriggerEvent("door"));
        Assert.Equal("once", TakeCalls());
    }

    [Fact]
    public void RemovingAllListenersStopsCurrentEvent()
    {
        EventManager.AddEventListener("door", () => EventManager.RemoveEventListeners("door"));
        // Still registered when the event starts, but removed by the first listener before its
        // turn.
        EventManager.AddEventListener("door", () => calls.Add("late"));
        EventManager.TriggerEvent("door");
        Assert.Equal("", TakeCalls());
    }

    [Fact]
    public void ListedEventsAreRaisedInOrder()
    {
        void Bell() => calls.Add("bell");
        EventManager.AddEventListener("bell", Bell);
        // A second registration of the same method counts separately: it is called twice, and one
        // removal takes away only one of the two.
        EventManager.AddEventListener("bell", Bell);
        EventManager.AddEventListener("light", () => calls.Add("light"));
        // Names are not trimmed, so " light" finds no listener. Empty and unknown names are passed
        // over. This leaves "light bell bell", and the last "bell" comes from the separate call.
        EventManager.TriggerEvent("light,,bell, light,nobody");
        EventManager.RemoveEventListener("bell", Bell);
        EventManager.TriggerEvent("bell");
        Assert.Equal("light bell bell bell", TakeCalls());
    }

    [Fact]
    public void SecondEventManagerIsRejected()
    {
        new Node("More").Add<EventManager>();
        Assert.Contains("You should only have one EventManager component in a scene.", Assert.Single(errors));
        // Leaves the inherited error list empty once the expected entry has been checked.
        errors.Clear();
    }
}
