namespace Clv;

/// <summary>The motorcycle as seen from the roadside: it drives past, and later returns and stops.</summary>
public class BreakdownBike : VexelBehavior
{
    /// <summary>Y position until the motorcycle first appears, in metres.</summary>
    const float HiddenHeight = -100;
    /// <summary>Amplitude in metres while the engine runs.</summary>
    const float ShakeAmplitude = 0.01f;

    [Singleton] public static BreakdownBike main;
    /// <summary>The part that shakes while the engine runs.</summary>
    public Node body;
    public CharacterManager hound;
    public Node houndStand, houndStandDerado;
    public float rumbleAmplitude = 1;
    public bool bikeRunning = true;

    readonly Noise1 noise1 = Waves.CreateTriangle();
    ClipPlayer pathAnimation;
    Node Root => node.Parent;

    protected override void Start()
    {
        pathAnimation = Root.Get<ClipPlayer>();
        hound.MoveTo(houndStand);
        SetHeight(HiddenHeight);
    }

    void SetHeight(float height) => Root.Position = Root.Position with { Y = height };

    /// <summary>The motorcycle is almost black, apart from its outline and its lights.</summary>
    public void DriveBy() => Appear("BreakdownDriveBy", 0);

    public void PullUp()
    {
        Appear("BreakdownPullUp", 1);
        StartCoroutine(StopAndDismount());
    }

    void Appear(string clip, float albedo)
    {
        Material.Global.Set("_BreakdownBikeAlbedo", albedo);
        pathAnimation.Play(clip);
        SetHeight(0);
    }

    IEnumerator<Wait> StopAndDismount()
    {
        yield return new PausableWaitForSeconds(7);
        bikeRunning = false;
        BreakdownVodizuv.main.Dismount();
        hound.MoveTo(houndStandDerado);
    }

    protected override void LateUpdate()
    {
        rumbleAmplitude = Motion.MoveTowards(rumbleAmplitude, bikeRunning ? 1 : 0, 4 * Clock.Delta);
        body.LocalPosition = noise1.GetIdlingShake(ShakeAmplitude * rumbleAmplitude) * Axis.Up;
    }
}
