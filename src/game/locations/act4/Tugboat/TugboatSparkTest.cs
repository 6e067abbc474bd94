namespace Clv;

/// <summary>For developers: sparks once a second.</summary>
public class TugboatSparkTest : VexelBehavior
{
    protected override void Start() => StartCoroutine(Emit());

    IEnumerator<Wait> Emit()
    {
        while (true)
        {
            node.GetInChildren<LineParticleSystem>().Emit();
            yield return Wait.Seconds(1);
        }
    }
}
