namespace Clv;

// Finds a position near the target: not inside characters, animals or objects, and during conversations without hiding anyone. A follower in a good position stays there.
public partial class CharacterFollower
{
    /// <summary>Time without movement after which the follower looks for a better position, in seconds.</summary>
    const float Patience = 0.7f;
    /// <summary>Characters further away from the target are ignored, in metres.</summary>
    const float Near = 5;
    /// <summary>Change of the target's position or destination between two frames of a conversation, in metres, after which the follower looks for a new position.</summary>
    const float Step = 0.5f;
    /// <summary>Minimum lateral distance between two characters as seen by the camera, in metres. Applies to the current position.</summary>
    const float Enough = 0.55f;
    /// <summary>Applies to a new position. Higher than <see cref="Enough"/>, so that the follower does not have to move again soon.</summary>
    const float Plenty = 0.8f;
    /// <summary>Horizontal distance at which two characters overlap, in metres.</summary>
    const float Body = 0.5f;
    /// <summary>Distance around the body in which objects are detected, in metres.</summary>
    const float Shoulder = 0.2f;
    /// <summary>Penalty for standing inside an object. Hiding a character counts 1.</summary>
    const float InThings = 3;
    /// <summary>Penalty for overlapping with a character.</summary>
    const float InSomebody = 3;
    /// <summary>Penalty for standing between the two speakers, as seen by the camera. Lower than for hiding one of them.</summary>
    const float Between = 0.5f;
    /// <summary>Distances of possible positions from the target, as fractions of <see cref="maxRange"/>.</summary>
    static readonly float[] rounds = [0.5f, 0.7f, 0.95f];
    const int Directions = 12;

    /// <summary>The position that the follower has chosen: kept during conversations, otherwise until arrival.</summary>
    Vector3? taken;
    /// <summary>The target's position or destination in the previous frame of a conversation.</summary>
    Vector3? heard;
    float still;

    /// <summary>Updates <see cref="taken"/>. Returns whether there is such a position, so that the follower need not come closer.</summary>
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

    /// <summary>Returns null if the current position is good, or if there is no better one.</summary>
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

    /// <summary>The penalty for standing between the target and the actor of the current action.</summary>
    static float Parts(Look look, Vector3 there, Vector3 place) =>
        Partner is { } partner && Vector3.Distance(partner, there) < Near && look.IsBetween(place, there, partner) ? Between : 0;

    /// <summary>Positions to keep clear: the target, characters near it, and the actor of the current action. Other followers count where they are going to stand.</summary>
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
            // Small animals do not hide anyone.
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

    /// <summary>The view from which the conversation will be shown.</summary>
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

        /// <summary>Whether one of two characters hides the other.</summary>
        public bool Covers(Vector3 one, Vector3 other, float room)
        {
            // Compare distances at the depth of the nearer character: the closer it is to the camera, the more it hides.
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
