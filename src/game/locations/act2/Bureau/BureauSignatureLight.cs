namespace Clv;

/// <summary>Light of the lighthouse in the round window. It comes every eighteen seconds, and at once when Ravida needs a signature.</summary>
public class BureauSignatureLight : VexelBehavior
{
    const string ClipName = "SignatureRound";
    /// <summary>Position in the clip just before the window lights up, in seconds.</summary>
    const float BeamArrivalTime = 3.7f;

    protected override void Start() => EventManager.AddEventListener("lighthouse-signs", () => myAnimation[ClipName].Time = BeamArrivalTime);
}
