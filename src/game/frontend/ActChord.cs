namespace Clv;

/// <summary>Plays the chord of the next scene's act on the title card between two scenes.</summary>
public class ActChord : VexelBehavior
{
    /// <summary>Chords of the acts, in order.</summary>
    public List<Sound> chords = [];

    protected override void Create()
    {
        if (chords.Count == 0 || GameStateManager.manifest.GetScene(TitleText_V2.Destination) is not { } scene) return;
        int actNumber = GameStateManager.manifest.GetAct(scene.actName).GetGameVar("act-number").ToInteger();
        myAudioSource.clip = chords[Math.Max(actNumber - 1, 0) % chords.Count];
        myAudioSource.Play();
    }
}
