namespace Clv;

// Where somebody who comes along stands: never in people, animals or furniture, and while the other one talks he hides nobody. Whoever stands well stays.
public partial class CharacterFollower
{
    const float Patience = 0.7f;
    /// <summary>People further off don't matter, nor does a step of the other one that is shorter.</summary>
    const float Near = 5, Step = 0.5f;
    /// <summary>Between the middles of two people, as one sees them: enough for who stands already, and for who looks for a place.</summary>
    const float Enough = 0.55f, Plenty = 0.8f;
    const float Body = 0.5f, Shoulder = 0.2f;
    /// <summary>To stand in somebody or something is worse than to hide somebody.</summary>
    const float InThings = 3, InSomebody = 3;
    /// <summary>Better there than before somebody.</summary>
    const float Between = 0.5f;
    /// <summary>Shares of the range.</summary>
    static readonly float[] rounds = [0.5f, 0.7f, 0.95f];
    const int Directions = 12;

    /// <summary>While others talk, or until he gets there.</summary>
    Vector3? taken;
    /// <summary>Where the other one stands then.</summary>
    Vector3? heard;
    float still;

    /// <summary>He has a place of his own, and need not come closer.</summary>
    bool HasPlace()
    {
        bool isSent = targetManager.OrNull() is { isMoving: true }, walks = target.velocity != default && !isSent;
        if (walks || Camera.Main is not { } camera || targetManager.OrNull()?.platform.OrNull()?.platform.Exists() == true)
        {
            taken = heard = null;
            still = 0;
            return false;
        }
        bool talks = Actor.current.Exists() || DialogManager.main.OrNull()?.dialogRunning == true;
        var there = isSent ? targetManager.targetPosition : target.node.Position;
        bool begins = talks && (heard is not { } before || Vector3.Distance(before, there) > Step);
        heard = talks ? there : null;
        bool rests = agent.velocity == default && agent.remainingDistance <= movementThreshold && target.velocity == default && manager is not { isMoving: true };
        still = rests ? still + Clock.Delta : 0;
        if (begins || still >= Patience)
        {
            still = 0;
            if (FindBetter(new Look(camera), there, talks) is { } better) Take(better);
            else if (begins) Take(node.Position);
        }
        if (!talks && rests) taken = null;
        return taken != null;
    }

    void Take(Vector3 place)
    {
        if (manager.Exists() && manager.isMoving) manager.ClearMove();
        taken = place;
        state = CharacterFollowerState.Idling;
        agent.destination = place;
    }

    /// <summary>None where he stands well.</summary>
    Vector3? FindBetter(Look look, Vector3 there, bool talks)
    {
        var people = People(there);
        float least = Vector3.Distance(node.Position, there) > maxRange ? float.PositiveInfinity
            : FaultsAmong(people, look, node.Position, Enough, talks) + Parts(look, there, node.Position) + (IsInThings(look.camera, node.Position) ? InThings : 0);
        if (least == 0) return null;
        Vector3? best = null;
        float shortest = float.PositiveInfinity;
        foreach (float round in rounds)
            for (int i = 0; i < Directions; i++)
            {
                var place = there + Rotations.FromAxisAngle(Axis.Up, 360f / Directions * i).Rotate(Axis.Forward) * round * maxRange;
                if (!Navigation.FindNearest(place, out var ground, 0.3f, agent.areaMask) || Navigation.Raycast(there, ground.Point, out _, agent.areaMask)) continue;
                float faults = FaultsAmong(people, look, ground.Point, Plenty, talks) + Parts(look, there, ground.Point), way = Vector3.Distance(node.Position, ground.Point);
                if (!IsBetter(faults, way) || IsInThings(look.camera, ground.Point) && !IsBetter(faults += InThings, way)) continue;
                (least, shortest, best) = (faults, way, ground.Point);
            }
        return best;

        bool IsBetter(float faults, float way) => faults < least || faults == least && best != null && way < shortest;
    }

    static Vector3? Partner => Actor.current.OrNull()?.track.OrNull()?.Position;

    /// <summary>Nobody comes between two who talk.</summary>
    static float Parts(Look look, Vector3 there, Vector3 place) =>
        Partner is { } partner && Vector3.Distance(partner, there) < Near && look.IsBetween(place, there, partner) ? Between : 0;

    /// <summary>The other one, whoever stands or sits near him, and what is talked about. Those who come along, too, count where they will be.</summary>
    List<Vector3> People(Vector3 there)
    {
        var people = new List<Vector3> { there };
        foreach (var companion in Stage.All<CharacterFollower>())
            if (companion != this && companion.target == target) people.Add(companion.taken ?? companion.node.Position);
        foreach (var renderer in Cameras.Renderers)
        {
            if (renderer is not SkinnedMesh { IsVisible: true } body) continue;
            var who = body.node.GetInParents<CharacterManager>();
            if (who == null || who != manager && who != targetManager && who.follower.OrNull()?.target != target) people.Add(body.bones[0].Position);
        }
        if (Partner is { } partner) people.Add(partner);
        people.RemoveAll(place => Vector3.Distance(place, there) > Near);
        return people;
    }

    float FaultsAmong(List<Vector3> people, Look look, Vector3 place, float room, bool talks)
    {
        float faults = 0;
        foreach (var other in people)
        {
            if (((other - place) with { Y = 0 }).Length() < Body) faults += InSomebody;
            // An animal hides nobody.
            else if (talks && agent.height > 1 && look.Covers(place, other, room)) faults++;
        }
        return faults;
    }

    bool IsInThings(Camera camera, Vector3 place)
    {
        Vector3 low = place + Axis.Up * 0.4f * agent.height / 1.8f, high = place + Axis.Up * 0.85f * agent.height;
        Vector3 aside = Axis.Right * Shoulder, ahead = Axis.Forward * Shoulder;
        return camera.IsOccluded(high, low - Axis.Up * 0.15f, node) || camera.IsOccluded(low - aside, low + aside, node) || camera.IsOccluded(low - ahead, low + ahead, node);
    }

    /// <summary>From where the talk will be seen.</summary>
    readonly struct Look
    {
        public readonly Camera camera;
        readonly Vector3 eye, forward, right;

        public Look(Camera camera)
        {
            this.camera = camera;
            (eye, forward) = (camera.node.Position, camera.node.Forward);
            if (Actor.current.OrNull()?.activeAction.OrNull()?.cameraControl.OrNull() is { } view && view.lookAt.Exists()) (eye, forward) = (view.cameraPosition, (view.focalPoint - view.cameraPosition).Normalized());
            right = Vector3.Cross(Axis.Up, forward).Normalized();
        }

        /// <summary>One of the two stands before the other.</summary>
        public bool Covers(Vector3 one, Vector3 other, float room)
        {
            // Who stands nearer to the eye covers more of what is behind him.
            return MathF.Abs(Side(other) - Side(one)) * MathF.Min(Seen(one).Away, Seen(other).Away) < room;
        }

        public bool IsBetween(Vector3 place, Vector3 one, Vector3 other) => (Side(place) - Side(one)) * (Side(place) - Side(other)) < 0;

        float Side(Vector3 at)
        {
            var (across, away) = Seen(at);
            return across / away;
        }

        (float Across, float Away) Seen(Vector3 at) => (Vector3.Dot(at - eye, right), MathF.Max(Vector3.Dot(at - eye, forward), 1));
    }
}
