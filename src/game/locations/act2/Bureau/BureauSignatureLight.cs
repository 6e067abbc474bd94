namespace Clv;

/// <summary>The light comes past the round window every eighteen seconds, and at once while somebody holds a sheet of paper ready.</summary>
public class BureauSignatureLight : VexelBehavior
{
    const string Round = "SignatureRound";
    /// <summary>In the clip: a moment before the window lights up.</summary>
    const float Coming = 3.7f;

    protected override void Start() => EventManager.AddEventListener("lighthouse-signs", () => myAnimation[Round].time = Coming);
}
