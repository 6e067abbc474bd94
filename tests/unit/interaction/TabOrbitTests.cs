/*
 * Checks where a TabOrbit puts a tab of 120 by 100 beside an actor on a screen of 1280 by 720.
 * SetUp gives the orbit its measures and lets it choose a side, and the tests then read the
 * placement, the corner target or the offscreen flag. An orbit can go through SetUp again, which
 * shows whether it returns to its resting side.
 */
using Clv;
using static Clv.ActorTabLocking;
using static Clv.ActorTabPlacement;

namespace Tests.Interaction;

public class TabOrbitTests : TestStage
{
    static readonly Vector2 screen = new(1280, 720), size = new(120, 100);

    static TabOrbit SetUp(TabOrbit orbit, float x, float y, float width = 40, float height = 120)
    {
        orbit.ScreenSize = screen;
        orbit.TabSize = size;
        orbit.Gap = 28;
        orbit.SetBoundary(28);
        orbit.ActorRect = new Rect(x - width / 2, y - height / 2, width, height);
        // The tests see only the placement after the fourth call, so a choice may take several
        // rounds to settle.
        for (int i = 0; i < 4; i++) orbit.ChooseSide();
        return orbit;
    }

    /// <summary>
    /// With the actor at (300, 640), a tab above would reach 640 + 60 + 28 + 100 = 828, past the
    /// height of 720, so it goes to the right.
    /// </summary>
    [Theory]
    [InlineData(640, 300, Above, Above)]
    [InlineData(300, 640, Above, Right)]
    [InlineData(1000, 640, Above, Left)]
    [InlineData(640, 80, Below, Left)]
    [InlineData(300, 80, Below, Right)]
    [InlineData(130, 300, Left, Above)]
    [InlineData(130, 420, Left, Below)]
    [InlineData(1150, 300, Right, Above)]
    [InlineData(1150, 420, Right, Below)]
    [InlineData(1240, 620, Right, Left)]
    public void TabMovesToSideWithSpaceAndReturns(float x, float y, ActorTabPlacement rest, ActorTabPlacement expectedSide)
    {
        var orbit = SetUp(new TabOrbit(rest) { Locking = Orbit }, x, y);
        Assert.Equal((expectedSide, false), (orbit.Placement, orbit.IsCornered));
        Assert.Equal(rest, SetUp(orbit, 640, 360).Placement);
    }

    [Fact]
    public void TabMovesToNearestCornerWhenNoSideFits()
    {
        var orbit = SetUp(new TabOrbit(Above) { Locking = Orbit }, 700, 400, 1200, 700);
        Assert.True(orbit.IsCornered && !orbit.HasArrived);
        // The actor's rectangle covers x from 100 to 1300 and y from 50 to 750. The target is the
        // centre of a tab in the corner: (1280 - 28 - 60, 720 - 28 - 50) = (1192, 642).
        Assert.Equal(screen - new Vector2(28) - size / 2, orbit.Advance());
    }

    /// <summary>
    /// At y = 680 the actor's top is at 740, beyond the screen. At x = 20 a centred tab would begin
    /// at -40.
    /// </summary>
    [Theory]
    [InlineData(None, 640, 680, true)]
    [InlineData(None, 640, 400, false)]
    [InlineData(Vertical, 640, 680, false)]
    [InlineData(Vertical, 20, 400, true)]
    [InlineData(Horizontal, 20, 400, false)]
    [InlineData(Horizontal, 640, 680, true)]
    [InlineData(AllEdges, 20, 680, false)]
    public void TabIsOffscreenWhereLockingForbidsSliding(ActorTabLocking locking, float x, float y, bool expectedOffscreen) =>
        Assert.Equal(expectedOffscreen, SetUp(new TabOrbit(Above) { Locking = locking }, x, y).IsOffscreen);
}
