namespace Clv;

/// <summary>Debug component that emits a spark every second.</summary>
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
