namespace Clv;

/// <summary>Makes a character walk to a seat, sit down and stand up again.</summary>
public class CharacterSitMovement : VexelBehavior
{
    /// <summary>Blend time between the clips, in seconds.</summary>
    const float FadeDuration = 0.3f;

    /// <summary>Prevents the player from walking away while the character is seated.</summary>
    public bool lockMarker;
    public CharacterManager manager;
    public ClipState sitDown, sitLoop, standUp;
    public Action callback;

    protected override void Start()
    {
        manager = Get<CharacterManager>();
        foreach (var state in myAnimation.States)
        {
            if (state.name.EndsWith("SitDown")) sitDown = state;
            else if (state.name.EndsWith("SitLoop")) sitLoop = state;
            else if (state.name.EndsWith("StandUp")) standUp = state;
        }
        sitDown.layer = standUp.layer = 15;
        sitLoop.layer = 16;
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
        state.weight = state.time = 0;
        state.enabled = true;
        myAnimation.Blend(state.name, 1, FadeDuration);
    }

    public void StandUp(Action fn = null)
    {
        callback = fn;
        sitDown.weight = 0;
        sitDown.enabled = false;
        standUp.weight = 1;
        standUp.time = 0;
        standUp.enabled = true;
        myAnimation.Blend(sitLoop.name, 0, FadeDuration);
    }

    /// <summary>Called by the clip when the character stands upright.</summary>
    public void OnStanding()
    {
        myAnimation.Blend(standUp.name, 0, FadeDuration);
        StartCoroutine(TimeUtils.Delay(() =>
        {
            standUp.enabled = sitLoop.enabled = false;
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
