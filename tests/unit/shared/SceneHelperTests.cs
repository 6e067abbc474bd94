/*
 * Checks small scene components that pass on messages, events or collisions. Most cases record
 * what arrives in one shared list and compare the joined text, which covers order and number of
 * calls at once. Components that use events or game variables are created through Begin, while the
 * simpler ones need only a stage or bare nodes.
 */
using Clv;
using Tests.State;

namespace Tests.Shared;

public class SceneHelperTests : StoryStage
{
    /// <summary>
    /// Static, because the nested Listener has no reference to the test instance. It therefore
    /// outlives a single test, and each test that reads it has to clear it first.
    /// </summary>
    static readonly List<string> messages = [];

    class Listener : Behaviour
    {
        void CascadeUpdate() => messages.Add(name);
        /// <summary>
        /// Answers only to the full name, that is "OnTap" with the suffix "Lid".
        /// </summary>
        void OnTapLid() => messages.Add("tap");
    }

    [Fact]
    public void CascadeUpdatesAfterAllInputs()
    {
        messages.Clear();
        Stage.Build(() =>
        {
            Cascade Create(string name, params List<Cascade> incoming)
            {
                var node = new Node(name);
                node.Add<Listener>();
                return (Cascade)node.Add(new Cascade { incoming = incoming });
            }
            // The four nodes form a diamond: the camera depends on the truck along two paths. The
            // truck must still update once per step, and the camera only after both wheel and
            // lamp.
            var truck = Create("truck");
            var wheel = Create("wheel", truck);
            var lamp = Create("lamp", truck);
            Create("camera", wheel, lamp);
        });
        Stage.Step();
        Stage.Step();
        Assert.Equal("truck wheel lamp camera truck wheel lamp camera", string.Join(' ', messages));
    }

    [Fact]
    public void TriggerVolumeRaisesEnterAndExitEvents()
    {
        Node player = null;
        Begin(addComponents: () =>
        {
            var volume = new Node("Volume");
            volume.Add(new BoxCollider { trigger = true });
            volume.Add(new ColliderEventTrigger { enterEvent = "enter", exitEvent = "exit" });
            volume.Add(new OnEnterVariableChange { targetTag = "Player", variableName = "met-joseph", value = "true" });
            // Starts well outside the volume, so that the first check sees the variable before any
            // entry.
            player = new Node("Player") { tag = "Player", LocalPosition = new Vector3(9, 0, 0) };
            player.Add<SphereCollider>();
            player.Add<RigidBody>();
        });
        messages.Clear();
        EventManager.AddEventListener("enter", () => messages.Add("enter"));
        EventManager.AddEventListener("exit", () => messages.Add("exit"));
        Stage.Play(0.1f);
        Assert.Equal("false", GameStateManager.GetGameVar("met-joseph").ToString());
        // In, out and in again. Leaving must raise the exit event, and the second entry must count
        // as a new one.
        foreach (float x in new[] { 0f, 9, 0 })
        {
            player.LocalPosition = new Vector3(x, 0, 0);
            Stage.Play(0.2f);
        }
        Assert.Equal("enter exit enter", string.Join(' ', messages));
        Assert.Equal("true", GameStateManager.GetGameVar("met-joseph").ToString());
    }

    [Theory]
    [InlineData("goes", false)]
    [InlineData("goes comes", true)]
    [InlineData("goes comes goes", false)]
    public void LastEventDeterminesWhetherObjectStays(string events, bool isActive)
    {
        Node joseph = null;
        Begin(addComponents: () =>
        {
            joseph = new Node("Joseph");
            joseph.Add<Actor>();
            joseph.Add(new EventConditionalObject { enableEvent = "comes", disableEvent = "goes" });
        });
        Stage.Step();
        foreach (string name in events.Split(' '))
        {
            EventManager.TriggerEvent(name);
            Stage.Play(0.2f);
        }
        // Even after "goes" the object is still there at this point, since disabling takes effect
        // with a delay. That is how a "comes" 0.2 seconds later can still cancel it.
        Assert.True(joseph.IsActive);
        Stage.Play(1);
        Assert.Equal((isActive, !isActive), (joseph.IsActive, joseph.Get<Actor>().suppress));
    }

    [Fact]
    public void ColliderProxyAddsSuffixToMessages()
    {
        messages.Clear();
        var crate = new Node("Crate");
        crate.Add<Listener>();
        new Node("Lid", crate).Add(new ColliderProxy { parent = crate, messageSuffix = "Lid" });
        // The message goes to the lid, and the proxy hands it to the crate as "OnTapLid". A plain
        // "OnTap" would leave the list empty.
        crate.Find("Lid").Send("OnTap");
        Assert.Equal(["tap"], messages);
    }

    [Fact]
    public void TappedTempoSetsBpm()
    {
        Begin();
        var tempo = new Node("Tempo").Add<Tempo>();
        tempo.First();
        // Taps half a second apart give 60 / 0.5 = 120 beats per minute.
        for (int tap = 0; tap < 4; tap++)
        {
            Stage.Play(0.5f, 0.1f);
            tempo.Tap();
        }
        Assert.Equal(120, tempo.bpm);
    }
}
