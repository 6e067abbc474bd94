namespace Clv;

/// <summary>Starts a layer of music when the player character enters this volume, until the last cue has started.</summary>
public class HotmkMusicCue : VexelBehavior
{
    const string PlayedVariable = "hotmk-played-music-cue";

    /// <summary>Name of a clip in the scene's <see cref="AudioEventManager"/>.</summary>
    public string clipName = "";
    /// <summary>Whether this is the last cue. Once it has started, no other cue starts, also after loading.</summary>
    public bool end;

    void OnTriggerEnter(Collider other)
    {
        if (other.node.tag != "Player" || GameStateManager.CheckCondition(PlayedVariable, false)) return;
        HotmkMusic.main.PlayCue(clipName, end);
        if (end) GameStateManager.SetGameVar(PlayedVariable, true);
    }
}
