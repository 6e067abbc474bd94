namespace Clv;

/// <summary>Pans the sounds round the raft to one side while the screen is split.</summary>
public class PhoneRoomEnvironmentalSounds : VexelBehavior
{
    const float SplitPan = 0.5f, PanSpeed = 0.5f;

    public SoundSource[] sources = [];
    public float pan, targetPan;

    protected override void Start()
    {
        sources = [.. node.GetAll<SoundSource>()];
        EventManager.AddEventListener("splitting", () => targetPan = SplitPan);
        EventManager.AddEventListener("merging", () => targetPan = 0);
    }

    protected override void Update()
    {
        pan = Motion.MoveTowards(pan, targetPan, PanSpeed * Clock.Delta);
        foreach (var source in sources) source.pan = pan;
    }
}
