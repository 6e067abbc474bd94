namespace Engine;

static class ClipPlayers
{
    static readonly List<ClipPlayer> players = [], updating = [];

    public static void Add(ClipPlayer player) => players.Add(player);
    public static void Remove(ClipPlayer player) => players.Remove(player);

    /// <summary>Advances all active <see cref="ClipPlayer"/>s that are playing, calls clip events, and writes poses.</summary>
    public static void Step(float seconds)
    {
        updating.Clear();
        updating.AddRange(players);
        foreach (var player in updating)
        {
            if (!player.IsActiveAndEnabled || !player.IsPlaying) continue;
            player.Advance(seconds);
            if (player.IsActiveAndEnabled) player.Sample();
        }
    }
}
