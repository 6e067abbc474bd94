namespace Engine;

static class Clips
{
    static readonly List<ClipPlayer> players = [], stepping = [];

    public static void Add(ClipPlayer player) => players.Add(player);
    public static void Remove(ClipPlayer player) => players.Remove(player);

    /// <summary>Advances all players, calls clip events, writes poses.</summary>
    public static void Step(float seconds)
    {
        stepping.Clear();
        stepping.AddRange(players);
        foreach (var player in stepping)
        {
            if (!player.IsActiveAndEnabled || !player.IsPlaying) continue;
            player.Advance(seconds);
            if (player.IsActiveAndEnabled) player.Sample();
        }
    }
}
