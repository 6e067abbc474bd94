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
    public Material backMaterial, frontMaterial, reflectedMaterial;
}

/// <summary>A swarm of bats that circle round the dinghy. A few of them come in any light, most only after the flashlight has been switched off.</summary>
public class ExchangeBatSwarm : VexelBehavior
{
    public enum State { OutsideSanctuary, InsideSanctuary, AttractingBats, DispersingBats }

    /// <summary>Seconds in the dark until the conversation about the bats starts.</summary>
    const float CommentDelay = 5;
    /// <summary>Seconds in the dark until the bats leave again.</summary>
    const float GatherDuration = 10;
    /// <summary>Bats with a lower presence are not drawn.</summary>
    const float MinVisiblePresence = 0.1f;
    const int ReflectionLayer = 22;

    [Singleton] public static ExchangeBatSwarm main;

    public Mesh batMesh;
    public Material batMaterialBack, batMaterialFront, batMaterialReflected;
    /// <summary>Each plays the clip "Flightpath", which moves its node "Target".</summary>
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
        for (int i = 0; i < batCount; i++) bats[i] = CreateBat(i);
    }

    ExchangeBat CreateBat(int index)
    {
        var path = flightpaths[flightpathCursor];
        flightpathCursor = (flightpathCursor + 1) % flightpaths.Count;
        var flight = path.GetRequiredClip("Flightpath");
        (flight.Speed, flight.Weight, flight.Enabled) = (0, 1, true);
        bool isFearless = index < fearlessBatCount;
        var bat = new ExchangeBat
        {
            animation = path, flightpath = flight, target = path.node.Find("Target"),
            speed = speedRange.X + (speedRange.Y - speedRange.X) * SharedRandom.Value, offset = SharedRandom.Value,
            fearless = isFearless, confused = !isFearless && index < fearlessBatCount + confusedBatCount,
        };
        (bat.backMaterial, bat.frontMaterial, bat.reflectedMaterial) = (CopyMaterial(batMaterialBack), CopyMaterial(batMaterialFront), CopyMaterial(batMaterialReflected));
        return bat;

        Material CopyMaterial(Material shared)
        {
            var copy = shared.Copy();
            copy.Set("_TimeOffset", bat.offset);
            return copy;
        }
    }

    // ---- script methods

    public void EnterSanctuary() => state = State.InsideSanctuary;
    public void ExitSanctuary() => state = State.OutsideSanctuary;
    public void AttractBats() => state = State.AttractingBats;

    // ---- update

    protected override void Update()
    {
        float targetPresence = UpdateState();
        node.Position = node.Position with { Z = ExchangeDinghy.main.node.Position.Z };
        presence = 0;
        foreach (var bat in bats) UpdateBat(bat, targetPresence);
        presence /= batCount;
    }

    /// <summary>Updates the state, and returns the target presence of ordinary bats: 0 or 1.</summary>
    float UpdateState()
    {
        float dinghyLocation = ExchangeDinghy.main.location;
        if (state == State.OutsideSanctuary)
        {
            state = State.InsideSanctuary;
            (attractFearlessBats, attractConfusedBats) = (true, false);
            return 0;
        }
        if (dinghyLocation < sanctuaryLocationRange.X || dinghyLocation > sanctuaryLocationRange.Y)
        {
            state = State.OutsideSanctuary;
            attractFearlessBats = attractConfusedBats = false;
            return 0;
        }
        attractFearlessBats = true;
        attractConfusedBats = state != State.InsideSanctuary;
        if (state == State.AttractingBats && Flashlight.timeOff > 0) state = State.DispersingBats;
        else if (state == State.DispersingBats) return UpdateGathering();
        return 0;
    }

    float UpdateGathering()
    {
        var dialogManager = DialogManager.main;
        if (Flashlight.timeOff > CommentDelay && !dialogManager.dialogRunning && ExchangeBatSwarmTrigger.currentConversation is { } conversation)
        {
            ExchangeBatSwarmTrigger.currentConversation = null;
            StartCoroutine(Conversations.Play(conversation, ConversationBeside.Configure(ExchangeDinghy.main.node)));
        }
        if (Flashlight.timeOff <= GatherDuration) return 1;
        if (!dialogManager.dialogRunning) state = State.InsideSanctuary;
        return 0;
    }

    void UpdateBat(ExchangeBat bat, float targetPresence)
    {
        bat.time += Clock.Delta * bat.speed;
        bat.flightpath.Time = bat.time + bat.flightpath.Length * bat.offset;
        if (bat.fearless && attractFearlessBats || bat.confused && attractConfusedBats) targetPresence = 1;
        bat.presence = Motion.MoveTowards(bat.presence, targetPresence, dispersionFactor * (0.25f + 0.75f * Math.Clamp(bat.offset, 0, 1)) * Clock.Delta);
        presence += bat.presence;
        if (bat.presence > MinVisiblePresence) Draw(bat);
    }

    /// <summary>Draws the bat, and its reflection if it is in front. The lower its presence, the further out and up it is.</summary>
    void Draw(ExchangeBat bat)
    {
        bat.animation.Sample();
        float absence = Math.Clamp(1 - bat.presence, 0, 1);
        var localPosition = node.PointToLocal(bat.target.Position) * (1 + absence) + absence * Axis.Up;
        var position = node.PointToWorld(localPosition);
        var rotation = bat.target.Rotation;
        bool isInFront = localPosition.Z < 0;
        Immediate.Draw(batMesh, CreateTransform(position, rotation), isInFront ? bat.frontMaterial : bat.backMaterial);
        if (isInFront) Immediate.Draw(batMesh, CreateTransform(position with { Y = -position.Y / 2 }, rotation * Rotations.FromAxisAngle(Axis.Right, 180)), bat.reflectedMaterial, ReflectionLayer);
    }

    static Matrix4x4 CreateTransform(Vector3 position, Quaternion rotation)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        matrix.Translation = position;
        return matrix;
    }
}
