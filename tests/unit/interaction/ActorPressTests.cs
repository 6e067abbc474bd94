using Clv;

namespace Tests.Interaction;

/// <summary>Presses all characters and objects that offer actions, at the beginning of each scene and at every bookmark, and checks that the actions are offered where the player character ends up.</summary>
[LongRunning]
public class ActorPressTests : PlayerStage
{
    /// <summary>Maximum distance between an actor's volume and the ground in front of it, in metres.</summary>
    const float MaxGroundDistance = 10;
    /// <summary>A character further away from its actor's volume than this is somewhere else, in metres.</summary>
    const float MaxCharacterDistance = 2;
    /// <summary>Subtracted from the distances at which the player character stays in place, in metres.</summary>
    const float Tolerance = 0.02f;
    const float CameraTimeout = 30;

    /// <summary>Where the player character is when the player presses, in metres to the right of the actor on the screen.</summary>
    static readonly float[] startOffsets = [-9, -3, 0, 3, 9];
    static readonly string[] bones = ["Head", "Chest", "Hips"];
    /// <summary>Scenes that begin with a sequence, and variables that skip it.</summary>
    static readonly Dictionary<string, string> laterMoments = new() { ["Tugboat"] = "four:tugboat-woke=true+four:tugboat-vignette=Opening" };

    /// <summary>The first fault of each type, by actor and type.</summary>
    readonly SortedDictionary<string, string> faults = [];

    public static TheoryData<string> Scenes => [.. GameStateManager.LoadManifest().acts.SelectMany(act => act.scenes).Select(scene => scene.sceneName).Distinct().Where(Stage.HasScene)];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void PressLeadsToWhereActionsAreOffered(string scene)
    {
        EnterScene(scene);
        PressAllActors("its beginning");
        if (laterMoments.TryGetValue(scene, out string variables))
        {
            EnterScene(scene, variables);
            PressAllActors(variables);
        }
        foreach (var bookmark in Resources.GetTexts("Bookmarks").Select(text => DebugBookmark.FromText(text.Text)).Where(bookmark => bookmark.scene == scene))
        {
            Begin();
            bookmark.LoadBookmark();
            Stage.Step();
            PressAllActors($"the bookmark \"{bookmark.name}\"");
        }
        Assert.True(faults.Count == 0, "\n" + string.Join("\n", faults.Values));
    }

    void PressAllActors(string moment)
    {
        if (!Marker.main.Exists() || !FinishConversations()) return;
        // Presses must not hit tabs.
        Actor.suppressAll = true;
        foreach (var actor in Stage.FindAll<Actor>())
        {
            if (!FinishConversations()) return;
            if (!OffersActions(actor) || FindGround(actor) is not { } ground) continue;
            var character = FindCharacter(actor);
            List<MarkerHint> areas = [.. actor.node.GetAllInChildren<MarkerHint>(false), .. character?.GetAllInChildren<MarkerHint>(false) ?? []];
            foreach (float offset in startOffsets)
            {
                if (!FinishConversations()) return;
                Navigation.Raycast(ground, ground + Camera.Main.node.Right * offset, out var start, Marker.main.follower.areaMask);
                foreach (var area in areas) PressArea(actor, area, start.Point, moment);
                // In the hall, the camera only turns when the player character walks through the gates.
                if (areas.Count == 0 && character != null && Stage.SceneName != "Hotmk") PressCharacter(actor, character, start.Point, moment);
            }
        }
    }

    void PressArea(Actor actor, MarkerHint area, Vector3 start, string moment)
    {
        Place(start);
        Stage.Step();
        // A house leads to the door of its resident, who is another actor.
        bool leadsElsewhere = area.hint.Exists() && !area.hint.Path.StartsWith(actor.node.Path);
        Press(actor, leadsElsewhere ? Stage.FindAll<Actor>() : [actor], area.OnTap, area.maxDistance, moment);
    }

    void PressCharacter(Actor actor, Node character, Vector3 start, string moment)
    {
        foreach (string bone in bones)
        {
            Place(start);
            WaitForCamera();
            if (!FinishConversations()) return;
            var position = Camera.Main.WorldToViewport(character.FindDescendant(bone).Position);
            var point = new Vector2(position.X, position.Y);
            bool isVisible = position.Z > 0 && point == Vector2.Clamp(point, default, Vector2.One);
            // Something in front of the character may have an area of its own.
            if (isVisible && RaycastUtility.RaycastAll(point, out var hit) && hit.eventReceiver.Get<MarkerHint>() == null && (hit.depth > position.Z || hit.eventReceiver.Get<Renderer>() == null))
                Press(actor, [actor], () => Tap(point * Screen), 0, moment);
        }
    }

    /// <summary>Expects one of the actors to offer its actions where the press leads, and also right beside this point, if the player character stays there when the player presses again.</summary>
    void Press(Actor actor, List<Actor> expected, Action press, float stayDistance, string moment)
    {
        // A sequence may have started.
        if (!IsFree) return;
        press();
        var destination = Destination;
        if (!IsOfferedAt(destination, expected))
        {
            Report("leads to a point");
            return;
        }
        foreach (float distance in (float[])[Marker.main.moveMinimumDistance, MathF.Max(Marker.main.moveMinimumDistance, stayDistance)])
            for (int angle = 0; angle < 360; angle += 45)
            {
                var beside = destination + Rotations.FromAxisAngle(Axis.Up, angle).Rotate(Axis.Right) * (distance - Tolerance);
                if (Navigation.Raycast(destination, beside, out _, Marker.main.follower.areaMask) || IsOfferedAt(beside, expected)) continue;
                press();
                if (!IsWalking) Report("does nothing right beside it,");
            }

        void Report(string result)
        {
            var position = (Stage.FindTagged(Actor.playerTag) ?? Marker.main.body).Position;
            float distance = Vector3.Distance(actor.myCollider.ClosestPoint(position), position) - Marker.main.follower.radius;
            faults.TryAdd(actor.node.Path + result, FormattableString.Invariant($"{Stage.SceneName}: a press on {actor.node.Path} {result} {distance:0.00} m outside its volume, at {position:0.00} (from {moment})"));
        }
    }

    // ---- actors

    static bool OffersActions(Actor actor) => !actor.localPlayer && !actor.suppress && actor.track is not { IsActiveInScene: false } && actor.myCollider.Exists() && actor.node.GetAll<ActorAction>().Exists(action => action.IsActive);

    /// <summary>Returns the ground in the middle of the actor's volume, or null if the player character cannot be sent there now.</summary>
    static Vector3? FindGround(Actor actor)
    {
        var volume = actor.myCollider.Bounds;
        var middle = volume.Centre with { Y = volume.Min.Y };
        if (Marker.main.platform.OrNull()?.platform.OrNull() is { } platform) middle = platform.PointToNavigationSpace(middle);
        if (!Navigation.FindNearest(middle, out var ground, MaxGroundDistance, Marker.main.follower.areaMask)) return null;
        var position = Marker.main.OnTargetSet?.Invoke(ground.Point) ?? ground.Point;
        return IsOfferedAt(position, [actor]) ? position : null;
    }

    /// <summary>Returns the tracked character, or the one after which the actor is named, unless it is the player character or away.</summary>
    static Node FindCharacter(Actor actor)
    {
        var volume = actor.myCollider.Bounds;
        return Stage.FindAll<SkinnedMesh>().Select(mesh => mesh.node.Parent?.Parent).FirstOrDefault(node => node != null && node.tag != "Player" && node.FindDescendant("Head") != null
            && (actor.track.OrNull()?.Path.StartsWith(node.Path) == true || actor.node.name == "Actor" + node.name)
            && Vector3.Distance(Vector3.Clamp(node.Position, volume.Min, volume.Max), node.Position) < MaxCharacterDistance);
    }

    static bool IsOfferedAt(Vector3 position, List<Actor> actors)
    {
        Place(position);
        Stage.Play(0.05f);
        // On the tugboat, actors react to the camera instead of the player character.
        if (Actor.playerTag != "Player") WaitForCamera();
        return actors.Exists(actor => actor.havePlayer);
    }

    // ---- player character

    static bool IsFree => Marker.main.Exists() && Marker.main.unlocked && Marker.main.follower.Exists() && !InputManager.main.locked && !DialogManager.main.dialogRunning;
    static bool IsWalking => Marker.main.moveIssued || Marker.main.isMoving;
    static Vector3 Destination => IsWalking ? Marker.main.follower.destination : Marker.main.followerPosition;

    static void Place(Vector3 position)
    {
        Marker.main.Stop(true);
        Marker.main.Warp(position);
    }

    static void WaitForCamera()
    {
        const float MaxStep = 0.01f;
        Stage.Play(0.1f);
        var previous = Camera.Main.node.Position;
        WaitFor(() =>
        {
            float step = Vector3.Distance(previous, Camera.Main.node.Position);
            previous = Camera.Main.node.Position;
            return step < MaxStep;
        }, CameraTimeout);
    }

    /// <summary>Reads all conversations. Returns false if these lead to another scene, or if the player character still can't walk.</summary>
    static bool FinishConversations()
    {
        string scene = Stage.SceneName;
        for (int i = 0; i < 10 && Stage.SceneName == scene && !IsFree; i++)
        {
            WaitFor(() => IsFree || DialogManager.main.dialogRunning, 6);
            if (DialogManager.main.dialogRunning) FinishConversation();
        }
        return Stage.SceneName == scene && IsFree;
    }
}
