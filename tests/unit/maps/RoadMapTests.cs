/*
 * Tests the overworld map, partly on a small road map built in code and partly in the real
 * overworld scenes. Open builds the small map, saves the location variables and makes two steps,
 * so a test can use truck, far and map only after it. Extra nodes come in through its callback and
 * start together with the rest. Tests then warp the truck, drop the marker or raise events, and
 * read the result from components and game variables. The tests of the real scenes use Stage.Enter
 * instead and leave those fields unset.
 */
using Clv;
using Tests.State;
using Plane = Engine.Shapes.Plane;

namespace Tests.Maps;

/// <summary>A long road with a side road to the north, and a truck at the western end.</summary>
public class RoadMapTests : StoryStage
{
    Node truck, far;
    OverworldTrigger map;

    void Open(string location = "Mill", string breakdown = "", Action addComponents = null)
    {
        Begin(addComponents: () =>
        {
            new Node("Sounds").Add<AudioManager>();
            new Node("Camera") { tag = "MainCamera", LocalPosition = new Vector3(0, 20, 0), LocalEuler = new Vector3(90, 0, 0) }.Add<Camera>();
            // Course points are pairs of x and z. The road runs along x from -20 to 20, and the
            // lane starts at its middle point (0, 0), so the network can join the two there.
            new Node("Road").Add(new OverworldCourse { points = [new(-20, 0), new(0, 0), new(20, 0)] });
            new Node("Lane").Add(new OverworldCourse { points = [new(0, 0), new(1, 4), new(0, 10)] });
            var net = new Node("Net");
            net.Add<OverworldRoadNetwork>();
            truck = new Node("Truck") { tag = "Player", LocalPosition = new Vector3(-20, 0, 0) };
            truck.Add(new SphereCollider { radius = 0.2f, trigger = true });
            truck.Add<RigidBody>();
            truck.Add(new NavAgent { speed = 1, radius = 0.1f });
            truck.Add<OverworldTruck>();
            new Node("_Marker").Add(new Marker { follower = truck.Get<NavAgent>() });
            far = new Node("Far") { LocalPosition = new Vector3(10, 0, 0) };
            var mill = new Node("Mill") { LocalPosition = new Vector3(-15, 0, 0) };
            new Node("Places").Add(new OverworldLocationList
            {
                truck = truck,
                locations = [new OverworldLocation { name = "Mill", transform = mill }, new OverworldLocation { name = "Far", transform = far }],
            });
            new Node("Label").Add<OverworldLabel>();
            map = (OverworldTrigger)new Node("Map").Add(new OverworldTrigger { navMeshObject = net, agent = truck.Get<NavAgent>() });
            // Runs inside the builder, so the added nodes belong to the scene before its first
            // step.
            addComponents?.Invoke();
        });
        // The variables are set after the nodes exist, so the truck has to take its start position
        // from them during the two steps below.
        GameStateManager.SetGameVar("overworld-location", location);
        GameStateManager.SetGameVar("breakdown-position", breakdown);
        Stage.Step();
        Stage.Step();
    }

    /// <summary>
    /// "Atlantis" is not in the list, and the last two breakdown positions are incomplete or not a
    /// number. All three must end at Mill, x = -15, instead of moving the truck to an invalid
    /// place.
    /// </summary>
    [Theory]
    [InlineData("Far", "", 10, 0)]
    [InlineData("Atlantis", "", -15, 0)]
    [InlineData("breakdown", "|12.5,0,0", 12.5f, 0)]
    [InlineData("breakdown", "|12.5,somewhere", -15, 0)]
    [InlineData("breakdown", "|NaN,0,0", -15, 0)]
    public void TruckStartsAtSavedOrFirstLocation(string location, string breakdown, float x, float z)
    {
        Open(location, breakdown);
        Assert.Equal(x, truck.Position.X, 0.1f);
        Assert.Equal(z, truck.Position.Z, 0.1f);
    }

    [Fact]
    public void TruckDrivesAroundCornerAndCountsMilesPerFrame()
    {
        Open("Far");
        Marker.main.Drop(new Vector3(0, 0, 9), true, true);
        Stage.Play(4);
        float initialOdometer = OverworldTruck.main.odometer;
        // The truck is already under way after four seconds. These 100 steps of 1/20 s must add
        // 0.023 miles each, 2.3 in all.
        for (int i = 0; i < 100; i++) Stage.Step(1 / 20f);
        Assert.Equal(100 * 0.023f, OverworldTruck.main.odometer - initialOdometer, 0.05f);
        // The way is 10 along the road, about 4.1 to the bend and 5.1 up to z = 9. At speed 1 that
        // takes a little over 19 s, and 4 + 5 + 14 = 23 s are played.
        Stage.Play(14);
        Assert.Equal(9, truck.Position.Z, 0.1f);
    }

    [Fact]
    public void DiscoveredLocationShowsRenderersOfChildren()
    {
        Renderer light = null;
        Open(addComponents: () =>
        {
            var icon = new Node("Picture");
            icon.Add<OverworldDiscoverableLocationIcon>();
            // The renderer sits on a child node and the icon itself has none, so the test fails if
            // the icon only looks for renderers on its own node.
            light = (Renderer)new Node("Pool", icon).Add(new Renderer { material = new Material("Light", "Light") });
        });
        Stage.Play(1);
        Assert.True(light.enabled);
        Assert.Equal(1, light.material.GetFloat("_Alpha"));
    }

    [Fact]
    public void OdometerSavesWholeMiles()
    {
        Open();
        OverworldTruck.main.odometer = 57.9f;
        // The event makes the truck save its miles. 57.9 must become "57", so the fraction is cut
        // off and not rounded.
        EventManager.TriggerEvent("overworld-load-scene");
        Assert.Equal("57", GameStateManager.GetGameVar("odometer").ToString());
    }

    [Fact]
    public void PointBesideRoadSnapsToNearestRoadPoint()
    {
        Open();
        // The margin of 2 leaves room for the spacing of the vertices, since the result need not
        // be the exact foot of the perpendicular at x = 14.
        Assert.True(Vector3.Distance(map.GetNearestVertex(new Vector3(14, 0, -30)), new Vector3(14, 0, 0)) < 2);
    }

    /// <summary>
    /// Places a flat mesh so that it covers the road from startX to endX: for -18 and 0 the centre
    /// is -9 and the width 18. The node name matters, because the title shown to the player is
    /// derived from it, without "Collider_" and with spaces for underscores.
    /// </summary>
    static void AddRoadSection(Node roads, string name, float startX, float endX)
    {
        var section = new Node(name, roads) { LocalPosition = new Vector3((startX + endX) / 2, 0, 0) };
        section.Add(new Renderer { mesh = new Plane { size = new Vector2(endX - startX, 1) }.CreateMesh() });
        section.Add<OverworldRoadTitleTrigger>();
    }

    [Fact]
    public void RoadNameStaysUntilTruckLeavesRoad()
    {
        Open(addComponents: () =>
        {
            var roads = new Node("Roads");
            roads.Add<OverworldRoadmap>();
            AddRoadSection(roads, "Collider_Old_Mill_Road", -18, 0);
            AddRoadSection(roads, "Collider_Highway", -5, 5);
        });
        // Warps instead of driving, so each call tests one position, but the title still depends
        // on the calls before it.
        string Drive(float x)
        {
            truck.Get<NavAgent>().Warp(new Vector3(x, 0, 0));
            Stage.Play(0.1f);
            return OverworldLabel.main.currentTitle.us;
        }

        Assert.Equal("Old Mill Road", Drive(-10));
        // The sections overlap between -5 and 0. At -3 the truck is on both, and the road it was
        // on first keeps its title. At 3 only the highway is left, and at 12 neither, which clears
        // the title.
        Assert.Equal("Old Mill Road", Drive(-3));
        Assert.Equal("Highway", Drive(3));
        Assert.Equal("", Drive(12));
        Assert.False(Stage.Find("Roads/Collider_Highway").Get<Renderer>().enabled);
    }

    [Fact]
    public void LocationAppearsAfterTruckHasPassed()
    {
        Node icon = null;
        Open(addComponents: () =>
        {
            icon = new Node("Icon") { LocalPosition = new Vector3(-5, 0, 1) };
            icon.Add<Renderer>().SetSharedMaterials(new Material());
            // With its centre 1 beside the road and a radius of 2, the trigger covers the road
            // from about x = -6.7 to -3.3. Pass warps into this range and then out of it to -15.
            icon.Add(new SphereCollider { radius = 2, trigger = true });
            icon.Add(new OverworldDiscoverableLocationIcon { discoveredCondition = "overworld-found-wreck", discoverableCondition = "met-joseph" });
        });
        var renderer = icon.Get<Renderer>();
        void Pass()
        {
            truck.Get<NavAgent>().Warp(new Vector3(-5, 0, 0));
            Stage.Play(0.1f);
            truck.Get<NavAgent>().Warp(new Vector3(-15, 0, 0));
            Stage.Play(0.1f);
        }

        Pass();
        // The first pass comes before "met-joseph" is set, so it must not reveal the location. The
        // second one does, and the alpha between 0.1 and 0.9 shows that the icon is still fading
        // in.
        Assert.False(renderer.enabled);
        GameStateManager.SetGameVar("met-joseph", true);
        Pass();
        Assert.True(renderer.enabled);
        Assert.InRange(renderer.material.GetFloat("_Alpha"), 0.1f, 0.9f);
        Stage.Play(0.5f);
        Assert.Equal(1, renderer.material.GetFloat("_Alpha"));
        Assert.True(GameStateManager.CheckCondition("overworld-found-wreck"));
    }

    [Fact]
    public void FadedOutRoadStaysSilentWhenRoadChanges()
    {
        Open(addComponents: () => new Node("Bed").Add<OverworldSounds>());
        var sounds = OverworldSounds.main;
        EventManager.TriggerEvent("overworld-country-road");
        EventManager.TriggerEvent("fade-out-road-sounds");
        EventManager.TriggerEvent("overworld-busy-highway");
        // The change of road during the fade must not bring any sound back, but it has to be
        // remembered: after the restore event the highway is heard, not the country road that was
        // playing before.
        Assert.Equal((0, 0), (sounds.busyHighwayPlayerTargetVolume, sounds.countryRoadPlayerTargetVolume));
        EventManager.TriggerEvent("restore-road-sounds");
        Assert.Equal((1, 0), (sounds.busyHighwayPlayerTargetVolume, sounds.countryRoadPlayerTargetVolume));
    }

    /// <summary>A location also appears if the save already contains a later event of its story.</summary>
    [Theory]
    [InlineData("Overworld", "", "DavivurValley")]
    [InlineData("Overworld", "vorozed-farm-weaver-gone", "")]
    [InlineData("OverworldActTwo", "", "MeteorCrater")]
    [InlineData("OverworldActTwo", "meteor-saw-impact", "")]
    [InlineData("OverworldActTwo", "overworld-saw-crater", "")]
    [InlineData("OverworldActThree", "", "TavernActThree Distillery")]
    [InlineData("OverworldActThree", "breakdown-happened", "Distillery")]
    [InlineData("OverworldActThree", "breakdown-happened hotmk-heard-of-spirit", "")]
    [InlineData("OverworldActThree", "lower-room-met-ruvod distillery-completed-graveyard", "")]
    public void MapHidesLocationsOfLaterStory(string map, string variables, string hiddenLocations)
    {
        Assert.True(Stage.Enter(map));
        // The variables are set after the map has been entered, so the map has to react to them
        // while it is running. Removing empty entries keeps an empty list from setting a variable
        // without a name.
        foreach (string variable in variables.Split(' ', StringSplitOptions.RemoveEmptyEntries)) GameStateManager.SetGameVar(variable, true);
        Stage.Play(0.1f);
        // Inactive nodes must be included in the search, as hidden locations are just what is
        // looked for. The names are compared in the order in which they are found.
        Assert.Equal(hiddenLocations, string.Join(' ', Stage.FindAll<OverworldReachableLocation>(true).Where(location => !location.node.IsActiveInScene).Select(location => location.node.name)));
    }

    /// <summary>Stops also save the miles. The valley stays on the map only while it is the saved location, unless the story has led there.</summary>
    [Theory]
    [InlineData("GasStation", false, true)]
    [InlineData("DavivurValley", false, false)]
    [InlineData("DavivurValley", true, true)]
    public void StopSavesLocationUnlessValleyWouldDisappear(string savedLocation, bool isSentByStory, bool isStopSaved)
    {
        Assert.True(Stage.Enter("Overworld"));
        Stage.Play(0.1f);
        int eventCount = 0;
        EventManager.AddEventListener("overworld-load-scene", () => eventCount++);
        GameStateManager.SetGameVar("vorozed-farm-weaver-gone", isSentByStory);
        var stops = Stage.FindAll<DialogAction>(true).Where(action => action.lockBlocking != "").ToList();
        foreach (var stop in stops)
        {
            // Each stop may overwrite the saved location, so it is set again before the next one.
            GameStateManager.SetGameVar("overworld-location", savedLocation);
            BlockingManager.main.QueueScript(stop.lockBlocking);
            Stage.Play(0.1f);
            Assert.Equal(isStopSaved ? stop.node.Parent.name : savedLocation, GameStateManager.GetGameVar("overworld-location").ToString());
        }
        // The event must come once for each of the five stops, even where the location is not
        // saved. The count also keeps the loop from passing with no stops at all.
        Assert.Equal((5, 5), (stops.Count, eventCount));
    }

    [Theory]
    [InlineData("Overworld")]
    [InlineData("OverworldActTwo")]
    [InlineData("OverworldActThree")]
    public void EveryRoadIsReachable(string scene)
    {
        Assert.True(Stage.Enter(scene));
        Stage.Play(0.1f);
        var path = new NavPath();
        // Both ends of each drivable road are tried from the truck's position. The path must also
        // be complete, since one that ends short of the goal would not prove that the road is
        // connected.
        foreach (var road in Stage.FindAll<OverworldCourse>().Where(c => c.drivable))
            foreach (var end in new[] { road.points[0], road.points[^1] })
                Assert.True(Navigation.FindPath(OverworldTruck.main.node.Position, new Vector3(end.X, 0, end.Y), path) && path.IsComplete, road.node.name);
    }
}
