using Clv;
using Tests.State;

namespace Tests.Maps;

/// <summary>Two roads on one ring, with a crossing between them, and a truck that somebody else drives.</summary>
public class UnderworldTests : StoryStage
{
    UnderworldTruck truck;

    void Open(Action more = null)
    {
        Begin(GameStateManager.Act.ActTwo, more: () =>
        {
            new Node("Sounds").Add<AudioManager>();
            new Node("Talks").Add<DialogManager>();
            new Node("Offers").Add<ActorManager>();
            new Node("Camera") { tag = "MainCamera", LocalPosition = new Vector3(0, 40, 0), LocalEuler = new Vector3(90, 0, 0) }.Add<Camera>();
            new Node("Ring").Add(new UnderworldTunnel { colliderRadius = 3, segments = 1, segmentVertices = 3, tunnelMaterial = new Material(), revolutionsPerRoad = [1, 2] });
            var room = new Node("Room");
            room.Add(new UnderworldSounds { reverb = room.Add<Reverb>() });
            new Node("Label").Add<UnderworldLabel>();
            new Node("Surface").Add<UnderworldTrigger>();
            new Node("UnderworldSymbols");
            truck = Ride<UnderworldTruck>("Truck");
            more?.Invoke();
        });
        Stage.Step();
    }

    static T Ride<T>(string name) where T : UnderworldVehicle, new()
    {
        var node = new Node(name);
        var model = new Node("Model", node);
        var vehicle = new T { truck = model, truckIcon = new Node("Icon", model), lookahead = new Node("Ahead", node) { LocalPosition = new Vector3(-0.17f, 0, 0) } };
        if (vehicle is UnderworldTruck truck)
        {
            truck.truckLight = truck.auxTruckLight = model.Add<Light>();
            truck.colliderObject = new Node("Body", node) { tag = "Player", layer = 2 };
            truck.colliderObject.Add(new SphereCollider { radius = 0.3f, trigger = true });
            truck.colliderObject.Add<Body>();
        }
        node.Add(vehicle);
        return vehicle;
    }

    static UnderworldSymbol Put(string name, UnderworldSymbol symbol)
    {
        var node = new Node(name, Stage.Find("/UnderworldSymbols", true)) { layer = 2 };
        new Node("Icon", node).Add<Renderer>().Share(new Material());
        node.Add(new SphereCollider { radius = 4, trigger = true, center = new Vector3(0, 0, 10) });
        node.Add<Actor>();
        node.Add(new UnderworldTurnaroundAction { symbol = "UturnLeft" });
        node.Add(new UnderworldTurnaroundAction { symbol = "UturnRight" });
        return (UnderworldSymbol)node.Add(symbol);
    }

    static bool WaitFor(Func<bool> done, float seconds)
    {
        for (float waited = 0; waited < seconds && !done(); waited += 1f / 60) Stage.Step();
        return done();
    }

    [Theory]
    [InlineData(5, 1)]
    [InlineData(180, 1)]
    [InlineData(355, 1)]
    [InlineData(5, -1)]
    [InlineData(355, -1)]
    public void WhoWaitsUntilItFlashesCanTurnRoundAndIsOnAnotherRoad(float place, int direction)
    {
        UnderworldSymbol crossing = null;
        Open(() =>
        {
            crossing = Put("Turn", new UnderworldSymbol { time = place, jumpRoad = 1, trigger = UnderworldSymbolTrigger.ClockwiseAndCounterClockwise });
            Put("Turn", new UnderworldSymbol { time = place + 360, road = 1, jumpRoad = 0 });
        });
        truck.JumpToLocation(0, place - 40 * direction);
        Stage.Play(0.1f);
        truck.targetTime = truck.time + 40 * direction;
        Assert.True(WaitFor(() => !crossing.actor.suppress, 15));
        string offered = Assert.Single(crossing.actor.actions).symbol;
        Assert.Equal(direction > 0 == place < 180 ? "UturnLeft" : "UturnRight", offered);

        float before = UnderworldTunnel.Share(truck.time) * 360;
        crossing.actor.Trigger(offered);
        float driven = 0;
        for (int i = 0; i < 600; i++)
        {
            Stage.Step();
            driven += truck.timeVelocity / 60;
        }
        Assert.Equal((1, 1), (truck.road, truck.revolution));
        Assert.Equal(-30 * direction, driven, 1f);
        Assert.Equal(Turns.Wrap(before - 30 * direction), Turns.Wrap(truck.time), 1f);
    }
}
