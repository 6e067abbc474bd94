namespace Clv;

/// <summary>Makes a character walk to a seat, sit down and stand up again.</summary>
public class CharacterSitMovement : VexelBehavior
{
    /// <summary>Blend time between the clips, in seconds.</summary>
    const float FadeDuration = 0.3f;

    /// <summary>Locks the marker from the way to the seat until the character has stood up again.</summary>
    public bool lockMarker;
    public CharacterManager manager;
    public ClipState sitDown, sitLoop, standUp;
    public Action callback;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        foreach (var state in myAnimation.States)
        {
            if (state.Name.EndsWith("SitDown")) sitDown = state;
            else if (state.Name.EndsWith("SitLoop")) sitLoop = state;
            else if (state.Name.EndsWith("StandUp")) standUp = state;
        }
        sitDown.Layer = standUp.Layer = 15;
        sitLoop.Layer = 16;
    }

    public void SitDown(Node t, Action fn = null)
    {
        callback = fn;
        if (lockMarker && Marker.main.Exists()) Marker.main.Lock();
        manager.MoveTo(t, () =>
        {
            manager.agent.enabled = false;
            FadeIn(sitDown);
        });
    }

    /// <summary>Called by the clip when the character has reached the seat.</summary>
    public void OnSeated()
    {
        FadeIn(sitLoop);
        InvokeCallback();
    }

    void FadeIn(ClipState state)
    {
        state.Weight = state.Time = 0;
        state.Enabled = true;
        myAnimation.Blend(state.Name, 1, FadeDuration);
    }

    public void StandUp(Action fn = null)
    {
        callback = fn;
        sitDown.Weight = 0;
        sitDown.Enabled = false;
        standUp.Weight = 1;
        standUp.Time = 0;
        standUp.Enabled = true;
        myAnimation.Blend(sitLoop.Name, 0, FadeDuration);
    }

    /// <summary>Called by the clip when the character stands upright.</summary>
    public void OnStanding()
    {
        myAnimation.Blend(standUp.Name, 0, FadeDuration);
        StartCoroutine(TimeUtils.Delay(() =>
        {
            standUp.Enabled = sitLoop.Enabled = false;
            manager.agent.enabled = true;
            if (lockMarker && Marker.main.Exists()) Marker.main.Unlock();
            InvokeCallback();
        }, FadeDuration));
    }

    void InvokeCallback()
    {
        var fn = callback;
        callback = null;
        fn?.Invoke();
    }
}
