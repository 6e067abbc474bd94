namespace Clv;

/// <summary>One bat of the <see cref="ExchangeBatSwarm"/>.</summary>
public sealed class ExchangeBat
{
    public ClipPlayer animation;
    public ClipState flightpath;
    public Node target;
    public float time, offset, speed, presence;
    public bool fearless, confused;
    /// <summary>Copies of the shared materials. Materials are read at the end of the frame, so each bat needs its own to flap in its own phase.</summary>
    public Material back, front, reflected;
}

/// <summary>A swarm of bats that circle round the dinghy. A few of them come in any light, most only after the flashlight has been switched off.</summary>
public class ExchangeBatSwarm : VexelBehavior
{
    public enum State { OutsideSanctuary, InsideSanctuary, AttractingBats, DispersingBats }

    /// <summary>Seconds in the dark until the conversation about the bats starts.</summary>
    const float Silence = 5;
    /// <summary>Seconds in the dark until the bats leave again.</summary>
    const float Curiosity = 10;
    /// <summary>Bats with a lower presence are not drawn.</summary>
    const float Visible = 0.1f;
    /// <summary>Only visible in the water.</summary>
    const int ReflectionLayer = 22;

    [Singleton] public static ExchangeBatSwarm main;

    public Mesh batMesh;
    public Material batMaterialBack, batMaterialFront, batMaterialReflected;
    /// <summary>Each plays "Flightpath", a clip that moves its node "Target".</summary>
    public List<ClipPlayer> flightpaths = [];
    public int batCount = 1, fearlessBatCount, confusedBatCount;
    public Vector2 speedRange = Vector2.One;
    /// <summary>Part of the dinghy's route where the bats live, as a range of <see cref="ExchangeBoat.location"/>.</summary>
    public Vector2 sanctuaryLocationRange;
    public float dispersionFactor;

    public State state;
    public ExchangeBat[] bats = [];
    /// <summary>Average of all bats, from 0 to 1.</summary>
    public float presence;
    public bool attractFearlessBats, attractConfusedBats;
    public int flightpathCursor;

    static ExchangeDinghyFlashlight Flashlight => ExchangeDinghyFlashlight.main;

    protected override void Start()
    {
        bats = new ExchangeBat[batCount];
        for (int i = 0; i < batCount; i++) bats[i] = Make(i);
    }

    ExchangeBat Make(int number)
    {
        var path = flightpaths[flightpathCursor];
        flightpathCursor = (flightpathCursor + 1) % flightpaths.Count;
        var flight = path.GetRequiredClip("Flightpath");
        (flight.speed, flight.weight, flight.enabled) = (0, 1, true);
        bool fearless = number < fearlessBatCount;
        var bat = new ExchangeBat
        {
            animation = path, flightpath = flight, target = path.node.Find("Target"),
            speed = speedRange.X + (speedRange.Y - speedRange.X) * SharedRandom.Value, offset = SharedRandom.Value,
            fearless = fearless, confused = !fearless && number < fearlessBatCount + confusedBatCount,
        };
        (bat.back, bat.front, bat.reflected) = (Own(batMaterialBack), Own(batMaterialFront), Own(batMaterialReflected));
        return bat;

        Material Own(Material shared)
        {
            var own = shared.Copy();
            own.Set("_TimeOffset", bat.offset);
            return own;
        }
    }

    // ---- script methods

    public void EnterSanctuary() => state = State.InsideSanctuary;
    public void ExitSanctuary() => state = State.OutsideSanctuary;
    public void AttractBats() => state = State.AttractingBats;

    // ---- update

    protected override void Update()
    {
        float wanted = Decide();
        node.Position = node.Position with { Z = ExchangeDinghy.main.node.Position.Z };
        presence = 0;
        foreach (var bat in bats) Fly(bat, wanted);
        presence /= batCount;
    }

    /// <summary>Updates the state, and returns the target presence of ordinary bats: 0 or 1.</summary>
    float Decide()
    {
        float here = ExchangeDinghy.main.location;
        if (state == State.OutsideSanctuary)
        {
            state = State.InsideSanctuary;
            (attractFearlessBats, attractConfusedBats) = (true, false);
            return 0;
        }
        if (here < sanctuaryLocationRange.X || here > sanctuaryLocationRange.Y)
        {
            state = State.OutsideSanctuary;
            attractFearlessBats = attractConfusedBats = false;
            return 0;
        }
        attractFearlessBats = true;
        attractConfusedBats = state != State.InsideSanctuary;
        if (state == State.AttractingBats && Flashlight.timeOff > 0) state = State.DispersingBats;
        else if (state == State.DispersingBats) return Gather();
        return 0;
    }

    float Gather()
    {
        var talks = DialogManager.main;
        if (Flashlight.timeOff > Silence && !talks.dialogRunning && ExchangeBatSwarmTrigger.currentConversation is { } talk)
        {
            ExchangeBatSwarmTrigger.currentConversation = null;
            StartCoroutine(Conversations.Play(talk, ConversationBeside.Configure(ExchangeDinghy.main.node)));
        }
        if (Flashlight.timeOff <= Curiosity) return 1;
        if (!talks.dialogRunning) state = State.InsideSanctuary;
        return 0;
    }

    void Fly(ExchangeBat bat, float wanted)
    {
        bat.time += Clock.Delta * bat.speed;
        bat.flightpath.time = bat.time + bat.flightpath.length * bat.offset;
        if (bat.fearless && attractFearlessBats || bat.confused && attractConfusedBats) wanted = 1;
        bat.presence = Motion.MoveTowards(bat.presence, wanted, dispersionFactor * (0.25f + 0.75f * Math.Clamp(bat.offset, 0, 1)) * Clock.Delta);
        presence += bat.presence;
        if (bat.presence > Visible) Draw(bat);
    }

    /// <summary>Draws the bat. Leaving bats move outwards and up.</summary>
    void Draw(ExchangeBat bat)
    {
        bat.animation.Sample();
        float gone = Math.Clamp(1 - bat.presence, 0, 1);
        var local = node.PointToLocal(bat.target.Position) * (1 + gone) + gone * Axis.Up;
        var place = node.PointToWorld(local);
        var heading = bat.target.Rotation;
        bool near = local.Z < 0;
        Immediate.Draw(batMesh, At(place, heading), near ? bat.front : bat.back);
        if (near) Immediate.Draw(batMesh, At(place with { Y = -place.Y / 2 }, heading * Rotations.FromAxisAngle(Axis.Right, 180)), bat.reflected, ReflectionLayer);
    }

    static Matrix4x4 At(Vector3 place, Quaternion rotation)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        matrix.Translation = place;
        return matrix;
    }
}
