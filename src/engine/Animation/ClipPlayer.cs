namespace Engine;

/// <summary>Plays clips that change nodes, components and materials, on its node and below.</summary>
public class ClipPlayer : Component
{
    /// <summary>Names of clips. "Open=DoorOpen" plays the clip DoorOpen under the name Open.</summary>
    public List<string> clips = [];
    /// <summary>Plays the first clip when the component is activated, unless another one is already playing.</summary>
    public bool playOnStart;

    /// <summary>In seconds. The time of a looping clip restarts after an hour: over a week, floats would become too coarse for single frames.</summary>
    const float LongestCount = 3600;

    readonly List<ClipState> states = [], byLayer = [];
    readonly HashSet<int> synced = [];
    ClipBindings rig;

    /// <summary>The state whose clip event is being called.</summary>
    public static ClipState EventSource { get; private set; }

    public IReadOnlyList<ClipState> States => All;
    List<ClipState> All
    {
        get
        {
            if (rig == null) Fill();
            return states;
        }
    }

    /// <summary>The state of that name, or null.</summary>
    public ClipState this[string name]
    {
        get
        {
            foreach (var state in All)
                if (state.name == name) return state;
            return null;
        }
    }

    public bool IsPlaying
    {
        get
        {
            foreach (var state in All)
                if (state.enabled) return true;
            return false;
        }
    }

    public bool IsPlayingClip(string name) => this[name]?.enabled == true;

    void Fill()
    {
        rig = new ClipBindings(node);
        foreach (string written in clips)
        {
            int equals = written.IndexOf('=');
            string name = written[(equals + 1)..];
            if (Resources.Find<Clip>(name, false) is { } clip) AddClip(clip, equals < 0 ? null : written[..equals]);
            else Log.Warning($"{node.source ?? node.Path}: There is no clip \"{name}\"{Spelling.Suggest(name, Resources.Names(typeof(Clip)))}");
        }
    }

    protected internal override void OnActivated()
    {
        Clips.Add(this);
        if (playOnStart && !IsPlaying && states.Count > 0) Play(states[0].name);
    }

    protected internal override void OnDeactivated() => Clips.Remove(this);

    // ---- states

    public ClipState AddClip(Clip clip, string name = null)
    {
        RemoveClip(name ?? clip.name);
        var state = new ClipState(name ?? clip.name, clip);
        states.Add(state);
        byLayer.Add(state);
        Bind(state);
        return state;
    }

    public void RemoveClip(string name)
    {
        if (this[name] is not { } state) return;
        states.Remove(state);
        byLayer.Remove(state);
    }

    /// <summary>Plays a clip from its current time, and stops the others of its layer unless <paramref name="stopOthers"/> is false.</summary>
    public ClipState Play(string name, bool stopOthers = true)
    {
        if (Known(name) is not { } state) return null;
        if (stopOthers)
            foreach (var other in states)
                if (other != state && other.layer == state.layer && other.enabled) other.Stop();
        state.enabled = true;
        state.weight = 1;
        state.fade = null;
        return state;
    }

    public void Stop()
    {
        foreach (var state in All) state.Stop();
    }

    public void Stop(string name) => Known(name)?.Stop();

    public void Rewind(string name)
    {
        if (Known(name) is { } state) state.time = 0;
    }

    public void Rewind()
    {
        foreach (var state in All) state.time = 0;
    }

    /// <summary>Fades a clip in while the others of its layer fade out.</summary>
    public void CrossFade(string name, float seconds = 0.3f)
    {
        if (Known(name) is not { } state) return;
        foreach (var other in states)
            if (other != state && other.layer == state.layer && other.enabled) FadeTo(other, 0, seconds, true);
        Blend(name, 1, seconds);
    }

    /// <summary>Starts a clip if necessary, and moves its weight to a value over time. Other clips keep their weight.</summary>
    public void Blend(string name, float weight = 1, float seconds = 0.3f)
    {
        if (Known(name) is not { } state) return;
        if (!state.enabled) state.weight = 0;
        state.enabled = true;
        FadeTo(state, weight, seconds, false);
    }

    static void FadeTo(ClipState state, float weight, float seconds, bool thenStop) =>
        state.fade = new ClipState.Fade(weight, MathF.Abs(weight - state.weight) / MathF.Max(seconds, 1e-6f), thenStop);

    /// <summary>Makes the clips of a layer advance by the same fraction of their length.</summary>
    public void SyncLayer(int layer) => synced.Add(layer);

    ClipState Known(string name)
    {
        var state = this[name];
        if (state == null) Log.Warning($"{this}: there is no clip \"{name}\"{Spelling.Suggest(name, states.Select(s => s.name))}");
        return state;
    }

    // ---- time

    internal void Advance(float seconds)
    {
        if (seconds <= 0) return;
        // No foreach: events may add and remove clips.
        for (int i = 0; i < states.Count; i++)
        {
            var state = states[i];
            if (!state.enabled) continue;
            if (state.fade != null) Fade(state, seconds);
            if (state.enabled) Move(state, SpeedOf(state) * seconds);
        }
    }

    static void Fade(ClipState state, float seconds)
    {
        var fade = state.fade.Value;
        float way = fade.To - state.weight, step = fade.Speed * seconds;
        if (MathF.Abs(way) > step)
        {
            state.weight += MathF.CopySign(step, way);
            return;
        }
        state.weight = fade.To;
        state.fade = null;
        if (fade.ThenStop) state.Stop();
    }

    void Move(ClipState state, float way)
    {
        float from = state.time;
        if (way == 0)
        {
            state.leftAt = float.NaN;
            return;
        }
        bool begins = state.leftAt != from;
        state.time = state.leftAt = from + way;
        if (state.clip.events.Count > 0) CallEvents(state, from, state.time, begins);
        if (state.wrap == Wrap.Loop && MathF.Abs(state.time) > LongestCount) state.time = state.leftAt = state.Moment;
        bool over = state.wrap == Wrap.Once && (way > 0 ? state.time >= state.length : state.time <= 0);
        if (!over || !state.enabled) return;
        state.time = way > 0 ? state.length : 0;
        Sample();
        state.Stop();
    }

    /// <summary>Calls the events between two times in playback order, including one exactly where playback starts.</summary>
    void CallEvents(ClipState state, float from, float to, bool begins)
    {
        if (begins)
            foreach (var e in state.clip.events)
                if (e.AtStart) Call(state, e);
        bool loops = state.wrap == Wrap.Loop && state.length > 0;
        int first = loops ? (int)MathF.Floor(MathF.Min(from, to) / state.length) - 1 : 0;
        int last = loops ? (int)MathF.Floor(MathF.Max(from, to) / state.length) : 0;
        bool forward = to > from;
        for (int round = forward ? first : last; forward ? round <= last : round >= first; round += forward ? 1 : -1)
            for (int i = 0; i < state.clip.events.Count; i++)
            {
                var e = state.clip.events[forward ? i : ^(i + 1)];
                float at = e.Time + round * state.length;
                bool passed = forward ? at > from && at <= to : at < from && at >= to;
                if (!e.AtStart && (passed || begins && at == from && (round == 0 || round > 0 && round * state.length < from))) Call(state, e);
            }
    }

    void Call(ClipState state, ClipEvent e)
    {
        // Apply the pose at the event's time first: the called method may stop the clip.
        if (!e.AtStart) state.shown = e.Time;
        Sample();
        state.shown = null;
        var outer = EventSource;
        EventSource = state;
        node.Send(e.Method, e.Text);
        EventSource = outer;
    }

    /// <summary>In a synchronised layer, all clips advance by the same fraction of their length: the average of their own speeds, by weight.</summary>
    float SpeedOf(ClipState state)
    {
        if (!synced.Contains(state.layer)) return state.speed;
        float sum = 0, weights = 0;
        foreach (var other in states)
            if (other.enabled && other.layer == state.layer)
            {
                sum += other.normalizedSpeed * other.weight;
                weights += other.weight;
            }
        return weights > 0 ? sum / weights * state.length : state.speed;
    }

    // ---- pose

    void Bind(ClipState state)
    {
        var bound = new List<PropertyCurve>();
        foreach (var curve in state.clip.curves)
        {
            var property = rig.Find(curve.target, out string problem);
            if (problem != null) Log.Warning($"{state.clip.source}: {problem}");
            if (property != null && state.Moves(property.Node)) bound.Add(new PropertyCurve(property, curve));
        }
        state.bound = [.. bound];
    }

    /// <summary>Applies the pose now.</summary>
    public void Sample()
    {
        Order();
        for (int from = 0; from < byLayer.Count;)
        {
            int to = from;
            while (to < byLayer.Count && byLayer[to].layer == byLayer[from].layer) to++;
            Mix(from, to);
            from = to;
        }
        foreach (var state in byLayer)
            if (state.enabled && state.additive && state.weight > 0)
                foreach (var (property, curve) in state.bound) property.Add(curve.Evaluate(state.Moment, property.Authored), state.weight);
        foreach (var property in rig.Properties) property.Apply();
    }

    /// <summary>Blends one layer: sums up the weights for each property first, then blends the values by them.</summary>
    void Mix(int from, int to)
    {
        for (int i = from; i < to; i++)
            if (byLayer[i] is { enabled: true, additive: false } state)
                foreach (var (property, _) in state.bound) property.Claim(MathF.Max(state.weight, 0));
        for (int i = from; i < to; i++)
            if (byLayer[i] is { enabled: true, additive: false, weight: > 0 } state)
                foreach (var (property, curve) in state.bound) property.Mix(curve.Evaluate(state.Moment, property.Authored), state.weight);
        for (int i = from; i < to; i++)
            if (byLayer[i] is { enabled: true, additive: false, weight: > 0 } state)
                foreach (var (property, _) in state.bound) property.CloseLayer();
    }

    /// <summary>Sorts the states by layer, highest first, and binds new ones. Runs for every pose, because layers and bones may change at any time.</summary>
    void Order()
    {
        _ = All;
        for (int i = 1; i < byLayer.Count; i++)
            for (int j = i; j > 0 && byLayer[j - 1].layer < byLayer[j].layer; j--) (byLayer[j - 1], byLayer[j]) = (byLayer[j], byLayer[j - 1]);
        foreach (var state in byLayer)
            if (state.bound == null) Bind(state);
    }
}
