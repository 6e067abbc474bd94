/*
 * Checks where taps on the screen send Ravida: to the dog, nowhere directly after a conversation,
 * and on his way again shortly afterwards.
 */
using Clv;
using static Walks.ScreenContent;

namespace Tests.Locations;

public class GasStationTapTests : GasStationStage
{
    static Vector3 PlayerPosition => Ravida.node.Position;

    [Fact]
    public void TapOnDogMovesPlayerToDog()
    {
        EnterStation(Night);
        Stage.Play(1);
        Marker.main.Warp(new Vector3(-6, 0, -4));
        Stage.Play(3);
        var dog = Stage.Find("Hound");
        Tap(FindNode("Hound").Value + new Vector2(0, 12));
        Assert.True(WaitFor(() => Vector3.Distance(PlayerPosition, dog.Position) < 1.5f, 15), $"Ravida is at {PlayerPosition}, the dog at {dog.Position}");
    }

    [Fact]
    public void TapRightAfterConversationIsIgnored()
    {
        EnterStation(Night);
        Stage.Play(1);
        Choose("Seated", "Joseph");
        Assert.True(WaitFor(() => DialogManager.main.dialogRunning, 5));
        while (DialogManager.main.dialogRunning)
        {
            Tap(GetTextPositions() is [.., var last] ? last : Screen / 2);
            // Returns as soon as the conversation ends, so the next tap comes right after it.
            // Otherwise the loop taps again after half a second.
            WaitFor(() => !DialogManager.main.dialogRunning, 0.5f);
        }
        var startPosition = PlayerPosition;
        Tap(new Vector2(0.1f, 0.7f) * Screen);
        Stage.Play(2);
        Assert.True(Vector3.Distance(PlayerPosition, startPosition) < 0.5f, $"Ravida has moved from {startPosition} to {PlayerPosition}");
        // Two seconds later a tap must work again, which shows that taps are only ignored for a
        // short time and the player is not stuck.
        Tap(new Vector2(0.1f, 0.1f) * Screen);
        Stage.Play(2);
        Assert.True(Vector3.Distance(PlayerPosition, startPosition) > 1, "Ravida does not move any more");
    }
}
