using Clv;

namespace Tests.State;

public class EventTests : TestStage
{
    readonly List<string> told = [];

    public EventTests() => new Node("Events").Add<EventManager>();

    string Told()
    {
        string all = string.Join(' ', told);
        told.Clear();
        return all;
    }

    [Fact]
    public void AListenerMayAddRemoveAndTriggerWhileOthersWait()
    {
        void Once() => told.Add("once");
        void Late() => told.Add("late");
        void Leaving()
        {
            told.Add("leaving");
            EventManager.RemoveEventListener("door", Leaving);
            EventManager.RemoveEventListener("door", Removed);
            EventManager.AddEventListener("door", Late);
            EventManager.TriggerEvent("door");
        }
        void Removed() => told.Add("removed");
        EventManager.AddEventListener("door", Leaving);
        EventManager.AddEventListener("door", Once, true);
        EventManager.AddEventListener("door", Removed);
        EventManager.TriggerEvent("door");
        // The first listener triggers the event again: this starts a complete pass, which includes the new listener.
        Assert.Equal("leaving once late", Told());
        EventManager.TriggerEvent("door");
        Assert.Equal("late", Told());
    }

    [Fact]
    public void AListenerThatFailsEndsThePassAndReachesWhoeverTriggeredIt()
    {
        EventManager.AddEventListener("door", () => told.Add("once"), true);
        EventManager.AddEventListener("door", () => throw new InvalidOperationException("jammed"));
        EventManager.AddEventListener("door", () => told.Add("heard"));
        Assert.Throws<InvalidOperationException>(() => EventManager.TriggerEvent("door,door"));
        Assert.Throws<InvalidOperationException>(() => EventManager.TriggerEvent("door"));
        Assert.Equal("once", Told());
    }

    [Fact]
    public void AnEventThatIsForgottenCallsNobodyMore()
    {
        EventManager.AddEventListener("door", () => EventManager.RemoveEventListeners("door"));
        EventManager.AddEventListener("door", () => told.Add("late"));
        EventManager.TriggerEvent("door");
        Assert.Equal("", Told());
    }

    [Fact]
    public void AListOfNamesIsTriggeredInOrder()
    {
        void Bell() => told.Add("bell");
        EventManager.AddEventListener("bell", Bell);
        EventManager.AddEventListener("bell", Bell);
        EventManager.AddEventListener("light", () => told.Add("light"));
        EventManager.TriggerEvent("light,,bell, light,nobody");
        EventManager.RemoveEventListener("bell", Bell);
        EventManager.TriggerEvent("bell");
        Assert.Equal("light bell bell bell", Told());
    }

    [Fact]
    public void TwoManagersInOneSceneAreAMistake()
    {
        new Node("More").Add<EventManager>();
        Assert.Contains("You should only have one EventManager component in a scene.", Assert.Single(errors));
        errors.Clear();
    }
}
