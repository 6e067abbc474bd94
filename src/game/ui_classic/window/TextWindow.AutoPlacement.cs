namespace Clv;

// Placement of conversation windows that have no given position. They open where they cover little, and later move if another position is much better.
public partial class TextWindow
{
    /// <summary>Seconds for which something must be covered, or the target or the camera must be at rest elsewhere, before the window looks for another position.</summary>
    const float MoveDelay = 0.3f;
    /// <summary>Duration of the window's movement, in seconds.</summary>
    const float MoveDuration = 0.5f;
    /// <summary>Fraction of an obstacle that may be covered in addition to what was covered when the position was chosen.</summary>
    const float CoverTolerance = 0.12f;
    /// <summary>Characters taller than this count as near, as a fraction of the screen's height.</summary>
    const float MinNearHeight = 0.2f;
    /// <summary>Cost that the window must save with another position before it moves there.</summary>
    const float MinImprovement = 10000;
    /// <summary>The same between two lines.</summary>
    const float MinImprovementBetweenLines = 2000;

    /// <summary>Frames after opening, or after a change of the screen's size, in which the window is positioned without an animation.</summary>
    const int SettlingFrames = 3;
    /// <summary>Numbers of columns to choose from, the preferred one first.</summary>
    static readonly int[] columnChoices = [57, 71, 47, 37];
    /// <summary>Cost of each column more or less than the first choice.</summary>
    const float NarrowCost = 8;
    /// <summary>Cost of not being able to point at a speaker, multiplied by 0.5 to 1.5 depending on the number of the speaker's lines.</summary>
    const float NoArrowCost = 20000;
    /// <summary>Rows that the window is assumed to have shortly after it has opened.</summary>
    const int InitialRows = 4;

    /// <summary>Frames that remain of <see cref="SettlingFrames"/>.</summary>
    int remainingSettlingFrames;
    /// <summary>Number of columns that was chosen with the position; -1 for none.</summary>
    int chosenColumns = -1;
    /// <summary>Whether the position must be checked because a new line begins.</summary>
    bool shouldReconsider;
    /// <summary>The middle of the upper edge, and on which side of its target the window is. The window grows downwards, so that the text stays in place.</summary>
    (Vector2 top, Placement side) chosenPosition;
    /// <summary>Where the current movement begins and ends.</summary>
    Vector2 moveStart, moveEnd;
    /// <summary>Size of the screen when the position was chosen.</summary>
    Vector2 placedView;
    /// <summary>Progress of the movement, from 0 to 1.</summary>
    float moveProgress = 1;
    /// <summary>Seconds for which the window has covered too much.</summary>
    float coveredDuration;
    /// <summary>Largest fraction of an obstacle that was covered when the position was chosen.</summary>
    float acceptedCover;
    /// <summary>Both are tracked: the target (without one, the first of <see cref="avoided"/>) may stay at its position on the screen while the camera moves round it, and may move while the camera rests.</summary>
    readonly MotionTracker targetMotion = new(0.12f, 0.02f), cameraMotion = new(0.25f, 0.5f);
    /// <summary>The map from the last choice of a position.</summary>
    PlacementCostMap costMap;
    /// <summary>The speakers on the screen, and the cost of not pointing at each. It grows with the number of their lines.</summary>
    readonly List<(ArrowTarget target, float cost)> visibleSpeakers = [];

    bool IsAutoPlaced => avoided != null && (locking & Locking.Vertical) == 0 && !continuous && (IsFollowing || position.X < 0);

    void UpdateAutoPlacement(in Dimensions box)
    {
        // A window that fades out stays in place.
        if (!visible) return;
        var obstacles = FindObstacles();
        // Reserve the height that the text may reach.
        float fullHeight = MathF.Max(box.WindowHeight, (Math.Max(_height, GetReservedRows(_width)) + 2) * area.glyph.Y);
        if (placedView != view) remainingSettlingFrames = SettlingFrames;
        TrackMotion(obstacles);
        if (remainingSettlingFrames > 0)
        {
            // Cameras adapt to the size of the screen a moment later, and the window's own size follows its columns after one frame. So the position is chosen at once, and again in the last of these frames.
            if (remainingSettlingFrames-- != 2) ChoosePosition(box, obstacles, fullHeight, 0);
            moveProgress = 1;
            chosenPosition.top = moveEnd;
            return;
        }
        // Links must not move away while the player presses them.
        if (area.press || Devices.Touches.Count > 0) return;
        moveProgress = Motion.MoveTowards(moveProgress, 1, Clock.Delta / MoveDuration);
        chosenPosition.top = Vector2.Lerp(moveStart, moveEnd, moveProgress * moveProgress * (3 - 2 * moveProgress));
        if (moveProgress < 1) return;
        coveredDuration = GetLargestCoveredFraction(GetWindowRect(box, chosenPosition.top, box.WindowHeight), obstacles) > acceptedCover + CoverTolerance ? coveredDuration + Clock.Delta : 0;
        // To make way, room for the current height is enough.
        if (coveredDuration > MoveDelay) ChoosePosition(box, obstacles, box.WindowHeight, MinImprovement);
        else if (targetMotion.HasSettledElsewhere || cameraMotion.HasSettledElsewhere) ChoosePosition(box, obstacles, fullHeight, MinImprovement);
        else if (shouldReconsider) ChoosePosition(box, obstacles, fullHeight, MinImprovementBetweenLines);
    }

    /// <summary>Called before a new line: by now there may be something behind the window that the player should see.</summary>
    public void ReconsiderPlacement() => shouldReconsider = true;

    void TrackMotion(List<Obstacle> obstacles)
    {
        targetMotion.Update(GetTargetState(obstacles));
        cameraMotion.Update(GetCameraState());
    }

    /// <summary>Detects that something has moved and come to rest elsewhere. <paramref name="maxRestSpeed"/> is the change per second that still counts as rest, <paramref name="minDistance"/> the distance that counts as elsewhere.</summary>
    sealed class MotionTracker(float maxRestSpeed, float minDistance)
    {
        Vector4 acceptedState, lastState;
        float restingDuration;
        /// <summary>Whether the last state is near the accepted state. It may still be changing.</summary>
        public bool IsNearAccepted => Vector4.Distance(lastState, acceptedState) <= minDistance;
        public bool HasSettledElsewhere => restingDuration > MoveDelay && !IsNearAccepted;

        public void Accept() => acceptedState = lastState;

        public void Update(Vector4 state)
        {
            restingDuration = Vector4.Distance(state, lastState) <= maxRestSpeed * Clock.Delta ? restingDuration + Clock.Delta : 0;
            lastState = state;
        }
    }

    /// <summary>A character or object that should stay visible, with its area as a fraction of the screen.</summary>
    readonly record struct Obstacle(Rect Rect, bool IsAlive)
    {
        public Obstacle(Frame frame) : this(frame.GetViewportRect(), frame.subject is Frame.Subject.Person or Frame.Subject.Creature) { }
    }

    static Vector4 GetTargetState(List<Obstacle> obstacles) => obstacles.Count > 0 && obstacles[0].Rect is var first ? new Vector4(first.Centre, first.Width, first.Height) : default;

    /// <summary>Returns a point 10 metres ahead of the camera, and the field of view.</summary>
    static Vector4 GetCameraState() => Camera.Main is { } camera ? new Vector4(camera.node.Position + camera.node.Forward * 10, camera.fieldOfView) : default;

    void ChoosePosition(in Dimensions box, List<Obstacle> obstacles, float height, float requiredImprovement)
    {
        coveredDuration = 0;
        shouldReconsider = false;
        // While the window opens, only its own size has changed.
        if (requiredImprovement > 0 || remainingSettlingFrames > 0 || opacity == 1) UpdateCostMap(obstacles);
        if (remainingSettlingFrames > 0) chosenColumns = ChooseColumns(box);
        var (windowRect, side, cost) = FindBestPosition(ToViewportSize(box.HalfWidth, height + box.ArrowSize));
        if (requiredImprovement == 0 || GetCostOfStaying(GetWindowRect(box, chosenPosition.top, height), requiredImprovement) > cost + requiredImprovement)
        {
            (moveStart, moveEnd, moveProgress) = (chosenPosition.top, new Vector2(windowRect.Centre.X, windowRect.Top), 0);
            chosenPosition.side = side;
        }
        placedView = view;
        acceptedCover = GetLargestCoveredFraction(GetWindowRect(box, moveEnd, height), obstacles);
    }

    /// <summary>Returns the cost of the current position. Between two lines the arrow does not count, because the text can be read without it.</summary>
    float GetCostOfStaying(Rect windowRect, float requiredImprovement) => costMap.GetCost(windowRect, chosenPosition.side) + (requiredImprovement == MinImprovementBetweenLines ? 0 : GetArrowCost(windowRect, chosenPosition.side, false));

    void UpdateCostMap(List<Obstacle> obstacles)
    {
        // What was visible in another view says nothing about the current view.
        var previousMap = remainingSettlingFrames > 0 || !cameraMotion.IsNearAccepted ? null : costMap;
        targetMotion.Accept();
        cameraMotion.Accept();
        IEnumerable<Rect> GetRects(bool alive) => obstacles.Where(f => f.IsAlive == alive).Select(f => f.Rect);
        Rect? owner = IsFollowing ? obstacles[0].Rect : null;
        costMap = new PlacementCostMap(Camera.Main, [.. GetRects(true), .. FindNearCharacters()], [.. GetRects(false), .. FindLabels()], owner, previousMap);
        FindVisibleSpeakers();
    }

    void FindVisibleSpeakers()
    {
        visibleSpeakers.Clear();
        if (speakers == null || !arrow && !pointsAtSpeakers) return;
        var speakerList = speakers().ToList();
        foreach (var (character, lines) in speakerList)
            if (ArrowTarget.FromCharacter(character) is { } target) visibleSpeakers.Add((target, NoArrowCost * (0.5f + (float)lines / speakerList.Sum(speaker => speaker.lines))));
    }

    /// <summary>Returns the cost of all speakers that the window cannot point at: one half for its opening size, the other for its full size.</summary>
    float GetArrowCost(Rect windowRect, Placement side, bool isStrict)
    {
        float arrowSize = (int)area.glyph.X * 1.5f, arrowHeightBelow = side == Placement.Above ? arrowSize : 0;
        var fullWindow = Rect.Between(windowRect.Min / frag + new Vector2(0, arrowHeightBelow), windowRect.Max / frag - new Vector2(0, arrowSize - arrowHeightBelow));
        float initialHeight = MathF.Min(InitialRows * area.glyph.Y, fullWindow.Height);
        var initialWindow = new Rect(fullWindow.X, fullWindow.Top - initialHeight, fullWindow.Width, initialHeight);
        float cost = 0;
        foreach (var (target, speakerCost) in visibleSpeakers)
        {
            if (target.FindArrow(fullWindow, arrowSize, IsCentred, isStrict) == null) cost += speakerCost / 2;
            if (target.FindArrow(initialWindow, arrowSize, IsCentred, isStrict) == null) cost += speakerCost / 2;
        }
        return cost;
    }

    /// <summary>Returns the best number of columns, or -1 if the width is given. Beside a large object there may only be room for few.</summary>
    int ChooseColumns(in Dimensions box)
    {
        if (width >= 0) return -1;
        var (bestColumns, lowestCost) = (-1, float.PositiveInfinity);
        foreach (int candidate in columnChoices)
        {
            int columns = GetColumns(candidate);
            float fullHeight = (GetReservedRows(columns) + 2) * area.glyph.Y + box.ArrowSize, halfWidth = (columns + padding) * area.glyph.X / 2;
            float cost = FindBestPosition(ToViewportSize(halfWidth, fullHeight)).cost + Math.Abs(columnChoices[0] - candidate) * NarrowCost;
            if (cost < lowestCost) (bestColumns, lowestCost) = (candidate, cost);
        }
        return bestColumns;
    }

    Vector2 ToViewportSize(float halfWidth, float height) => new Vector2(2 * halfWidth, height) * frag;

    /// <summary>Returns the best position for a window of this size. A window that is kept in the centre cannot move to the left or right.</summary>
    (Rect rect, Placement side, float cost) FindBestPosition(Vector2 size)
    {
        var margins = new Vector2(margin) * frag;
        if ((locking & Locking.Horizontal) != 0) margins.X = (1 - size.X) / 2;
        return costMap.FindBestPosition(size, margins, placement, (windowRect, side) => GetArrowCost(windowRect, side, true));
    }

    /// <summary>The window's target comes first, and counts as a character even if it is an object.</summary>
    List<Obstacle> FindObstacles()
    {
        List<Obstacle> obstacles = IsFollowing ? [new Obstacle(frame.OrNull()?.GetViewportRect() ?? rect, true)] : [];
        foreach (var node in avoided)
            if (node.Exists() && node != _track && node.IsActive) obstacles.Add(new Obstacle(Frame.GetOrCreate(node)));
        return obstacles;
    }

    /// <summary>When a position is chosen, characters seen from near count like participants.</summary>
    static IEnumerable<Rect> FindNearCharacters()
    {
        if (Camera.Main is not { } camera) yield break;
        foreach (var renderer in Cameras.Renderers)
            if (renderer is SkinnedMesh { IsVisible: true } body && BoundsUtility.WorldBoundsToViewportRect(body.Bounds, camera) is var viewportRect && viewportRect.Height > MinNearHeight) yield return viewportRect;
    }

    /// <summary>Labels at the edge of the screen that must stay readable, such as the odometer.</summary>
    static IEnumerable<Rect> FindLabels() =>
        OverlayManager.main.OrNull()?.allElements.OfType<OverlayLabel>().Where(label => label.Exists() && label.isAvailable).Select(label => label.ViewportRect) ?? [];

    Rect GetWindowRect(in Dimensions box, Vector2 top, float height)
    {
        var size = ToViewportSize(box.HalfWidth, height + box.ArrowSize);
        return new Rect(top.X - size.X / 2, top.Y - size.Y, size.X, size.Y);
    }

    /// <summary>Returns the largest fraction of an obstacle that the window covers.</summary>
    static float GetLargestCoveredFraction(Rect windowRect, List<Obstacle> obstacles)
    {
        float largest = 0;
        foreach (var obstacle in obstacles)
        {
            var visiblePart = obstacle.Rect.Intersection(new Rect(0, 0, 1, 1));
            var overlap = visiblePart.Intersection(windowRect);
            if (visiblePart.Width * visiblePart.Height > 0) largest = MathF.Max(largest, overlap.Width * overlap.Height / (visiblePart.Width * visiblePart.Height));
        }
        return largest;
    }
}
