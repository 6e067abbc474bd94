namespace Clv;

/// <summary>There is more wind high up, and in a turn.</summary>
[Order(-1)]
public class RozozeOverworldWind : VexelBehavior
{
    const float Pace = 0.5f;
    /// <summary>Degrees of roll at which a turn is as loud as it gets.</summary>
    const float FullRoll = 30;

    public RozozeOverworldBird bird;
    public RozozeOverworldSounds sounds;
    /// <summary>Low and straight on; and what height and a turn add to it.</summary>
    public float calm = 0.3f, high = 0.4f, turn = 0.3f;

    protected override void Update()
    {
        float height = Lerp.Linear(0, high, bird.node.Position.Y, 0, bird.elevationRange.Y);
        float wanted = calm + height + Lerp.Linear(0, turn, MathF.Abs(bird.roll), 0, FullRoll);
        sounds.windVolume = Motion.Towards(sounds.windVolume, wanted, Pace * Clock.Delta);
    }
}
