namespace Engine;

/// <summary>Plays clips that change nodes, components and materials, on its node and below.</summary>
public class ClipPlayer : Component
{
    /// <summary>Names of clips. "Open=DoorOpen" plays the clip DoorOpen under the name Open.</summary>
    public List<string> clips = [];
    /// <summary>Plays the first clip when the component is activated, unless another one is already playing.</summary>
    public bool playOnStart;

    /// <summary>In seconds. The time of a looping clip restarts after an hour: over a week, floats would become too coarse for single frames.</summary>
    const float MaxLoopDuration = 3600;

    readonly List<ClipState> states = [], statesByLayer = [];
    readonly HashSet<int> syncedLayers = [];
    ClipBindings bindings;

    /// <summary>The state whose clip event is being called.</summary>
    public static ClipState EventSource { get; private set; }

    public IReadOnlyList<ClipState> States => LoadedStates;
    List<ClipState> LoadedStates
    {
        get
        {
            if (bindings == null) LoadClips();
            return states;
        }
    }

    /// <summary>The state of that name, or null.</summary>
    public ClipState this[string name]
    {
        get
        {
            foreach (var state in LoadedStates)
                if (state.Name == name) return state;
            return null;
        }
    }

    public bool IsPlaying
    {
        get
        {
            foreach (var state in LoadedStates)
                if (state.Enabled) return true;
            return false;
        }
    }

    public bool IsPlayingClip(string name) => this[name]?.Enabled == true;

    void LoadClips()
    {
        bindings = new ClipBindings(node);
        foreach (string entry in clips)
        {
            int equals = entry.IndexOf('=');
            string name = entry[(equals + 1)..];
            if (Resources.Find<Clip>(name, false) is { } clip) AddClip(clip, equals < 0 ? null : entry[..equals]);
            else Log.Warning($"{node.source ?? node.Path}: There is no clip \"{name}\"{Spelling.Suggest(name, Resources.GetNames(typeof(Clip)))}");
        }
    }

    protected internal override void OnActivated()
    {
        ClipPlayers.Add(this);
        if (playOnStart && !IsPlaying && states.Count > 0) Play(states[0].Name);
    }

    protected internal override void OnDeactivated() => ClipPlayers.Remove(this);

    // ---- states

    public ClipState AddClip(Clip clip, string name = null)
    {
        RemoveClip(name ?? clip.Name);
        var state = new ClipState(name ?? clip.Name, clip);
        states.Add(state);
        statesByLayer.Add(state);
        Bind(state);
        return state;
    }

    public void RemoveClip(string name)
    {
        if (this[name] is not { } state) return;
        states.Remove(state);
        statesByLayer.Remove(state);
    }

    /// <summary>Plays a clip from its current time, and stops the others of its layer unless <paramref name="stopOthers"/> is false.</summary>
    public ClipState Play(string name, bool stopOthers = true)
    {
        if (FindOrWarn(name) is not { } state) return null;
        if (stopOthers)
            foreach (var other in states)
                if (other != state && other.Layer == state.Layer && other.Enabled) other.Stop();
        state.Enabled = true;
        state.Weight = 1;
        state.fade = null;
        return state;
    }

    public void Stop()
    {
        foreach (var state in LoadedStates) state.Stop();
    }

    public void Stop(string name) => FindOrWarn(name)?.Stop();

    public void Rewind(string name)
    {
        if (FindOrWarn(name) is { } state) state.Time = 0;
    }

    public void Rewind()
    {
        foreach (var state in LoadedStates) state.Time = 0;
    }

    /// <summary>Fades a clip in while the others of its layer fade out.</summary>
    public void CrossFade(string name, float seconds = 0.3f)
    {
        if (FindOrWarn(name) is not { } state) return;
        foreach (var other in states)
            if (other != state && other.Layer == state.Layer && other.Enabled) FadeTo(other, 0, seconds, true);
        Blend(name, 1, seconds);
    }

    /// <summary>Starts a clip if necessary, and moves its weight to a value over time. Other clips keep their weight.</summary>
    public void Blend(string name, float weight = 1, float seconds = 0.3f)
    {
        if (FindOrWarn(name) is not { } state) return;
        if (!state.Enabled) state.Weight = 0;
        state.Enabled = true;
        FadeTo(state, weight, seconds, false);
    }

    static void FadeTo(ClipState state, float weight, float seconds, bool thenStop) =>
        state.fade = new ClipState.Fade(weight, MathF.Abs(weight - state.Weight) / MathF.Max(seconds, 1e-6f), thenStop);

    /// <summary>Makes the clips of a layer advance by the same fraction of their length.</summary>
    public void SyncLayer(int layer) => syncedLayers.Add(layer);

    ClipState FindOrWarn(string name)
    {
        var state = this[name];
        if (state == null) Log.Warning($"{this}: there is no clip \"{name}\"{Spelling.Suggest(name, states.Select(s => s.Name))}");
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
            if (!state.Enabled) continue;
            if (state.fade != null) Fade(state, seconds);
            if (state.Enabled) AdvanceState(state, GetSpeed(state) * seconds);
        }
    }

    static void Fade(ClipState state, float seconds)
    {
        var fade = state.fade.Value;
        float difference = fade.To - state.Weight, step = fade.Speed * seconds;
        if (MathF.Abs(difference) > step)
        {
            state.Weight += MathF.CopySign(step, difference);
            return;
        }
        state.Weight = fade.To;
        state.fade = null;
        if (fade.ThenStop) state.Stop();
    }

    void AdvanceState(ClipState state, float timeStep)
    {
        float previousTime = state.Time;
        if (timeStep == 0)
        {
            state.lastTime = float.NaN;
            return;
        }
        bool isStarting = state.lastTime != previousTime;
        state.Time = state.lastTime = previousTime + timeStep;
        if (state.Clip.Events.Count > 0) CallEvents(state, previousTime, state.Time, isStarting);
        if (state.Wrap == Wrap.Loop && MathF.Abs(state.Time) > MaxLoopDuration) state.Time = state.lastTime = state.ClipTime;
        bool hasEnded = state.Wrap == Wrap.Once && (timeStep > 0 ? state.Time >= state.Length : state.Time <= 0);
        if (!hasEnded || !state.Enabled) return;
        state.Time = timeStep > 0 ? state.Length : 0;
        Sample();
        state.Stop();
    }

    /// <summary>Calls the events between two times in playback order. When playback starts, this includes events at exactly that time, and those that belong to every start.</summary>
    void CallEvents(ClipState state, float previousTime, float newTime, bool isStarting)
    {
        if (isStarting)
            foreach (var e in state.Clip.Events)
                if (e.IsAtStart) CallEvent(state, e);
        bool loops = state.Wrap == Wrap.Loop && state.Length > 0;
        int firstCycle = loops ? (int)MathF.Floor(MathF.Min(previousTime, newTime) / state.Length) - 1 : 0;
        int lastCycle = loops ? (int)MathF.Floor(MathF.Max(previousTime, newTime) / state.Length) : 0;
        bool isForward = newTime > previousTime;
        for (int cycle = isForward ? firstCycle : lastCycle; isForward ? cycle <= lastCycle : cycle >= firstCycle; cycle += isForward ? 1 : -1)
            for (int i = 0; i < state.Clip.Events.Count; i++)
            {
                var e = state.Clip.Events[isForward ? i : ^(i + 1)];
                float eventTime = e.Time + cycle * state.Length;
                bool hasPassed = isForward ? eventTime > previousTime && eventTime <= newTime : eventTime < previousTime && eventTime >= newTime;
                if (!e.IsAtStart && (hasPassed || isStarting && eventTime == previousTime && (cycle == 0 || cycle > 0 && cycle * state.Length < previousTime))) CallEvent(state, e);
            }
    }

    void CallEvent(ClipState state, ClipEvent e)
    {
        // Apply the pose at the event's time first: the called method may stop the clip.
        if (!e.IsAtStart) state.eventTime = e.Time;
        Sample();
        state.eventTime = null;
        var outerSource = EventSource;
        EventSource = state;
        node.Send(e.Method, e.Text);
        EventSource = outerSource;
    }

    /// <summary>In a synchronised layer, all clips advance by the same fraction of their length: the average of their own speeds, by weight.</summary>
    float GetSpeed(ClipState state)
    {
        if (!syncedLayers.Contains(state.Layer)) return state.Speed;
        float weightedSpeeds = 0, totalWeight = 0;
        foreach (var other in states)
            if (other.Enabled && other.Layer == state.Layer)
            {
                weightedSpeeds += other.NormalizedSpeed * other.Weight;
                totalWeight += other.Weight;
            }
        return totalWeight > 0 ? weightedSpeeds / totalWeight * state.Length : state.Speed;
    }

    // ---- pose

    void Bind(ClipState state)
    {
        var bound = new List<PropertyCurve>();
        foreach (var curve in state.Clip.Curves)
        {
            var property = bindings.Find(curve.target, out string problem);
            if (problem != null) Log.Warning($"{state.Clip.Source}: {problem}");
            if (property != null && state.Affects(property.Node)) bound.Add(new PropertyCurve(property, curve));
        }
        state.boundCurves = [.. bound];
    }

    /// <summary>Applies the pose now.</summary>
    public void Sample()
    {
        PrepareStates();
        for (int first = 0; first < statesByLayer.Count;)
        {
            int end = first;
            while (end < statesByLayer.Count && statesByLayer[end].Layer == statesByLayer[first].Layer) end++;
            BlendLayer(first, end);
            first = end;
        }
        foreach (var state in statesByLayer)
            if (state.Enabled && state.Additive && state.Weight > 0)
                foreach (var (property, curve) in state.boundCurves) property.Add(curve.Evaluate(state.ClipTime, property.Authored), state.Weight);
        foreach (var property in bindings.Properties) property.Apply();
    }

    /// <summary>Blends one layer: sums up the weights for each property first, then blends the values by them.</summary>
    void BlendLayer(int first, int end)
    {
        for (int i = first; i < end; i++)
            if (statesByLayer[i] is { Enabled: true, Additive: false } state)
                foreach (var (property, _) in state.boundCurves) property.AddLayerWeight(MathF.Max(state.Weight, 0));
        for (int i = first; i < end; i++)
            if (statesByLayer[i] is { Enabled: true, Additive: false, Weight: > 0 } state)
                foreach (var (property, curve) in state.boundCurves) property.Mix(curve.Evaluate(state.ClipTime, property.Authored), state.Weight);
        for (int i = first; i < end; i++)
            if (statesByLayer[i] is { Enabled: true, Additive: false, Weight: > 0 } state)
                foreach (var (property, _) in state.boundCurves) property.CloseLayer();
    }

    /// <summary>Sorts the states by layer, highest first, and binds those again whose bones have changed. Runs for every pose, because both may change at any time.</summary>
    void PrepareStates()
    {
        _ = LoadedStates;
        for (int i = 1; i < statesByLayer.Count; i++)
            for (int j = i; j > 0 && statesByLayer[j - 1].Layer < statesByLayer[j].Layer; j--) (statesByLayer[j - 1], statesByLayer[j]) = (statesByLayer[j], statesByLayer[j - 1]);
        foreach (var state in statesByLayer)
            if (state.boundCurves == null) Bind(state);
    }
}
