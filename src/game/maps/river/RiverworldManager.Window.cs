/*
 * Slides a window of linked segments along the river and answers queries about places on it.
 * LoadFirstSegments builds the window once; afterwards UpdateForLocation adds a segment at one end
 * and detaches one at the other when the location leaves the current segment. The next links run
 * from tail through current to head. Queries by location reach only current and its neighbours,
 * while searches walk the links from tail.
 */
namespace Clv;

// The endless river. Only three segments are connected at a time: the segment with the boat, and its two neighbours.
public partial class RiverworldManager
{
    /// <summary>Factor of <see cref="GetDistortionAt"/>.</summary>
    public float noiseFactor = 1;
    public int prefabCursor;
    /// <summary>The loaded segments: furthest downstream, at the boat, and furthest upstream.</summary>
    public RiverworldSegment head, current, tail;
    public bool initialized;

    void LoadFirstSegments()
    {
        // Set first, because ExtendRiver can call QueueState, which would otherwise start this
        // method again.
        initialized = true;
        current = head = tail = state.area == RiverworldArea.Lake ? PlaceLake() : ExtendRiver();
        // Neighbours continue this segment's location and noise, so it is configured before they
        // join. Append and Prepend configure the others.
        current.Configure();
        LoadNext();
        LoadPrevious();
        EventManager.TriggerEvent("map-loaded");
    }

    RiverworldLake PlaceLake()
    {
        var lake = RiverworldLake.main;
        lake.SetPath(state.lakeRoute);
        lake.node.SetPositionAndRotation(Vector3.Zero, Quaternion.Identity);
        return lake;
    }

    RiverworldRiver ExtendRiver()
    {
        var prefabs = state.riverPrefabs;
        int index = state.sequential ? prefabCursor++ : SharedRandom.Range(0, prefabs.Count);
        string followingState = "";
        // With three sequential prefabs, the third call uses index 2 and raises the cursor to 3,
        // which queues the next state. Without a next state, the list starts again.
        if (prefabCursor == prefabs.Count)
        {
            prefabCursor = 0;
            followingState = state.nextState;
        }
        var segment = Templates.Copy(prefabs[index], Stage.Find("RiverworldRiver"));
        segment.name = "Segment";
        segment.IsActive = true;
        if (followingState != "") QueueState(followingState);
        return segment.Get<RiverworldRiver>();
    }

    void LoadNext()
    {
        // There is one lake object, so river follows while the lake is still linked.
        head.Append(state.area == RiverworldArea.Lake && !RiverworldLake.main.isAttached ? PlaceLake() : ExtendRiver());
        head = head.next;
    }

    void LoadPrevious()
    {
        tail.Prepend(ExtendRiver());
        tail = tail.previous;
    }

    /// <summary>Moves the loaded part of the river along with the player's boat, and returns the path's node at this location.</summary>
    public Node UpdateForLocation(float location)
    {
        if (!initialized) return node;
        float relativeLocation = current.GetRelativeLocation(location);
        // With A, B, C loaded and the boat moving from B back into A, Z is added before A, and C
        // is detached. One call shifts by one segment at most.
        if (relativeLocation < 0)
        {
            LoadPrevious();
            current = current.previous;
            head = head.previous;
            head.next.Detach();
            head.next = null;
        }
        else if (relativeLocation > 1)
        {
            LoadNext();
            current = current.next;
            tail = tail.next;
            tail.previous.Detach();
            tail.previous = null;
        }
        if (relativeLocation is < 0 or > 1)
        {
            // Targets are looked up before the events, so listeners already find those of the new
            // window.
            RefreshTargets(true);
            EventManager.TriggerEvent("segment-change");
            if (current.id != "") EventManager.TriggerEvent("on-" + current.id);
        }
        return GetTransformAt(location);
    }

    /// <summary>Returns the path's node at this location. Later calls move this node, so callers have to copy what they keep.</summary>
    public Node GetTransformAt(float location) => initialized ? FindSegment(location).GetTransformAt(location) : node;

    /// <summary>
    /// Exactly 0 and 1 still count as the current segment.
    /// </summary>
    RiverworldSegment FindSegment(float location) => current.GetRelativeLocation(location) switch
    {
        < 0 => current.previous,
        > 1 => current.next,
        _ => current,
    };

    public float GetDistortionAt(float location) => initialized ? MathF.Abs(FindSegment(location).GetDistortionAt(location)) * noiseFactor : 0;
    public float GetScaleAt(float location) => initialized ? FindSegment(location).GetScaleAt(location) : 0;

    public RiverworldFeature GetFeature(string name) => Search(segment => segment.featureLookup.GetValueOrDefault(name));
    public RiverworldDestination GetDestination(string name) => Search(segment => segment.destinationLookup.GetValueOrDefault(name));

    /// <summary>Returns the closest feature that the boat is beside.</summary>
    RiverworldFeature FindFeatureBesideBoat()
    {
        RiverworldFeature nearest = null;
        float minDistance = float.PositiveInfinity;
        for (var segment = tail; segment != null; segment = segment.next)
            foreach (var feature in segment.features)
            {
                float distance = MathF.Abs(feature.GetAbsoluteLocation() - boat.location);
                // Each feature has its own range: one 8 away with viewDistance 5 loses to one 12
                // away with 20.
                if (distance < feature.viewDistance && distance < minDistance) (nearest, minDistance) = (feature, distance);
            }
        return nearest;
    }

    /// <summary>
    /// If segments share a name, the one furthest upstream wins; null means that none matches.
    /// </summary>
    T Search<T>(Func<RiverworldSegment, T> selector) where T : class
    {
        for (var segment = tail; segment != null; segment = segment.next)
            if (selector(segment) is { } found) return found;
        return null;
    }
}
