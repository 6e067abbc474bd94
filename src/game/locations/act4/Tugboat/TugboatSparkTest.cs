namespace Clv;

/// <summary>For developers: sparks once a second.</summary>
public class TugboatSparkTest : VexelBehavior
{
    protected override void Start() => Run(Emit());

    IEnumerator<Wait> Emit()
    {
        while (true)
        {
            node.GetBelow<LineParticleSystem>().Emit();
            yield return Wait.Seconds(1);
        }
    }
}
