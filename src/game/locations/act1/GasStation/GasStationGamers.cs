namespace Clv;

/// <summary>Three at a table, until the game is over.</summary>
public class GasStationGamers : StoryBehavior
{
    public Node[] gamers = [], abandonedTable = [];

    protected override void ApplyStoryState()
    {
        bool over = IsMetOrEmpty("picked-up-d20");
        foreach (var gamer in gamers) gamer.Active = !over;
        foreach (var part in abandonedTable) part.Active = over;
    }
}
