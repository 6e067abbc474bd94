namespace Clv;

/// <summary>Shows the ringing telephone for players who cannot hear it, and sets variables for whether it rings, whether the player character is at the bar, and whether a call was missed.</summary>
public class TikiBell : VexelBehavior
{
    /// <summary>Height to which the handset jumps while the telephone rings, in metres.</summary>
    const float ShakeHeight = 0.02f;

    public Node bell, handset;
    TikiPatchIncomingCall incomingCall;
    bool wasRinging, hadPlayer;

    protected override void Create() => incomingCall = Get<TikiPatchIncomingCall>();

    protected override void LateUpdate()
    {
        if (incomingCall.hasPlayer != hadPlayer)
        {
            hadPlayer = incomingCall.hasPlayer;
            GameStateManager.SetGameVar("temp:at-the-bar", hadPlayer);
        }
        bool isRinging = myAudioSource.IsPlaying;
        if (isRinging) handset.LocalPosition = new Vector3(0, ShakeHeight * MathF.Abs(MathF.Sin(Clock.Time * 40)), 0);
        if (isRinging == wasRinging) return;
        wasRinging = bell.IsActive = isRinging;
        GameStateManager.SetGameVar("temp:phone-rings", isRinging);
        if (isRinging) Subtitler.main.LocAndShowCaption("[phone ringing]", "Captions.json|96");
        else GameStateManager.SetGameVar("temp:missed-call", incomingCall.state != TikiPatchIncomingCall.CallState.Talking);
    }
}
