/*
 * Drives the cart to 150 random targets in a row and logs the drives that end badly. The
 * constructor enters the distillery from a save with the cart parked, and Board seats the
 * passengers before the first drive and again whenever the cart stops being drivable.
 */
using Clv;

namespace Tests.Locations;

public class DistilleryCartTests : TapStage
{
    static DistilleryShuttle Cart => DistilleryShuttle.main;

    public DistilleryCartTests()
    {
        Begin();
        foreach (string name in (string[])["distillery-completed-graveyard", "distillery-met-vidizazov", "distillery-saw-storage", "distillery-saw-carts"]) GameStateManager.SetGameVar("three:" + name, true);
        GameStateManager.SetGameVar("three:distillery-shuttle-waypoint", "Parked");
        GlobalPersistentState.saveGame.Commit();
        Assert.True(Stage.Enter("Distillery"));
        Stage.Play(1);
    }

    static void Board()
    {
        EventManager.TriggerEvent("mount-shuttle");
        Assert.True(WaitFor(() => Cart.drivable, 14), "Nobody may drive");
    }

    [Fact]
    public void Scratch()
    {
        var log = new System.Text.StringBuilder();
        int resets = 0;
        EventManager.AddEventListener("shuttle-hard-reset", () => resets++);
        Board();
        var places = Stage.All<DistilleryShuttleWaypoint>().Select(w => w.node.Position).ToList();
        // A fixed seed repeats the same sequence of directions and distances in each run.
        Chance.Seed(5);
        int bad = 0;
        for (int n = 0; n < 150; n++)
        {
            var from = Cart.node.Position; float heading = Cart.node.Euler.Y;
            // Each drive starts where the last one ended.
            var to = from + Turns.Around(Axis.Up, Chance.Range(0, 360)).Times(Axis.Forward) * Chance.Range(2, 22);
            Cart.SetTarget(to);
            float t = 0, low = 0;
            Stage.Step();
            // The cart may still be idling just after it gets its target, so idling counts as
            // arrival only after half a second. The lowest speed is kept because a negative one
            // shows that the cart backed up.
            while (t < 30 && (t < 0.5f || !Cart.idling) && Cart.drivable) { Stage.Step(); t += 1f / 60; low = MathF.Min(low, Cart.speed); }
            // A random target can lie off the navigable area, so the miss is measured from the
            // nearest point on it.
            Navigation.Nearest(to, out var h, 99, -257);
            float miss = Vector3.Distance(h.Point, Cart.node.Position);
            if (miss > 2.5f || t > 14 || !Cart.drivable) { bad++; log.AppendLine($"{from.X:0.0} {from.Z:0.0} {heading:0} -> {h.Point.X:0.0} {h.Point.Z:0.0}: {t:0.0} s, misses {miss:0.0}, heading {Cart.node.Euler.Y:0}, back {low:0.0} resets {resets} dist {Cart.distanceToTarget:0.0} left {Cart.agent.remainingDistance:0.0} corners {string.Join(" ", Cart.agent.corners.Take(4).Select(c => $"{c.X:0.0},{c.Z:0.0}"))} target {Cart.targetPosition.X:0.0},{Cart.targetPosition.Z:0.0} F{Cart.clearanceFront:0.0} B{Cart.clearanceBack:0.0} v {Cart.speed:0.00}"); }
            if (!Cart.drivable) { Stage.Play(2); Board(); }
        }
        Assert.Fail(bad + " bad\n" + log.ToString());
    }
}
