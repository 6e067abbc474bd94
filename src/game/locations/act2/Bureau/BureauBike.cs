namespace Clv;

/// <summary>A motorbike with its engine on.</summary>
public class BureauBike : VexelBehavior
{
    const float Shake = 0.008f;

    public Node body;
    readonly Noise1 engine = Waves.Of(1, 0);

    protected override void LateUpdate() => body.LocalPosition = new Vector3(0, 0, engine.IdlingShake(Shake));
}
