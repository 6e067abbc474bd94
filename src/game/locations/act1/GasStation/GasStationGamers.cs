namespace Clv;

/// <summary>The three gamers at their table. Once their game is over, only the table is left.</summary>
public class GasStationGamers : StoryBehavior
{
    public Node[] gamers = [], abandonedTable = [];

    protected override void ApplyStoryState()
    {
        bool isGameOver = IsMetOrEmpty("picked-up-d20");
        foreach (var gamer in gamers) gamer.IsActive = !isGameOver;
        foreach (var part in abandonedTable) part.IsActive = isGameOver;
    }
}
