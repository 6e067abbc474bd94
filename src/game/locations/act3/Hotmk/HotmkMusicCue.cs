namespace Clv;

/// <summary>Whoever comes here for the first time hears more than before.</summary>
public class HotmkMusicCue : VexelBehavior
{
    const string Played = "hotmk-played-music-cue";

    /// <summary>A named sound of the scene.</summary>
    public string clipName = "";
    /// <summary>The last one: nothing plays again after it, in this game.</summary>
    public bool end;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || GameStateManager.CheckCondition(Played, false)) return;
        HotmkMusic.main.PlayCue(clipName, end);
        if (end) GameStateManager.SetGameVar(Played, true);
    }
}
