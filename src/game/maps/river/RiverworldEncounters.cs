namespace Clv;

/// <summary>Other boats on the river. The event "enter-", followed by a boat's id, creates one near the player's boat.</summary>
public class RiverworldEncounters : VexelBehavior
{
    /// <summary>How long the sounds of a removed boat fade, in seconds.</summary>
    const float FadeDuration = 2;

    /// <summary>Templates, from which any number of boats can be created.</summary>
    public List<RiverworldBoat> boats = [];
    public float lead = 0.5f, speed = 0.5f;

    sealed class Encounter(RiverworldBoat boat, int stateIndex)
    {
        public readonly RiverworldBoat boat = boat;
        /// <summary>Index of the section of the journey in which the boat was created.</summary>
        public readonly int stateIndex = stateIndex;
        public bool hasOvertaken;
    }

    readonly List<Encounter> encounters = [];

    static RiverworldManager River => RiverworldManager.main;
    static int StateIndex => River.states.IndexOf(River.state);

    protected override void Start()
    {
        foreach (var boat in boats) EventManager.AddEventListener("enter-" + boat.id, () => Enter(boat));
    }

    void Enter(RiverworldBoat template)
    {
        var boat = Templates.Copy(template.node).Get<RiverworldBoat>();
        boat.updateForLocation = false;
        boat.maxSpeed = speed;
        boat.node.IsActive = true;
        boat.SetLocation(River.boat.location + lead);
        encounters.Add(new Encounter(boat, StateIndex));
    }

    /// <summary>Removes boats that have left the loaded part of the river, or that have expired.</summary>
    protected override void Update()
    {
        encounters.RemoveAll(encounter =>
        {
            var boat = encounter.boat;
            encounter.hasOvertaken |= boat.location > River.boat.location;
            bool isOutOfRange = boat.location < River.tail.location || boat.location > River.head.location + River.head.length;
            if (isOutOfRange) boat.node.Destroy();
            else if (HasExpired(encounter) && !IsHullVisible(boat)) FadeAndDestroy(boat);
            else return false;
            return true;
        });
    }

    /// <summary>
    /// Whether the boat should disappear as soon as it is off screen. The player's boat is faster between landings, so a boat that has overtaken would do so again at each landing,
    /// and pass through the houses there. A boat that hasn't overtaken yet gets one more section of the journey to do so.
    /// </summary>
    static bool HasExpired(Encounter encounter) => StateIndex - encounter.stateIndex > (encounter.hasOvertaken ? 0 : 1);

    /// <summary>Ignores the wake and the reflections, which reach much further than the hull.</summary>
    static bool IsHullVisible(RiverworldBoat boat) => boat.wobbleTransform.GetAllInChildren<Renderer>().Exists(renderer => renderer.IsVisible);

    void FadeAndDestroy(RiverworldBoat boat)
    {
        foreach (var renderer in boat.node.GetAllInChildren<Renderer>()) renderer.enabled = false;
        boat.node.SendDown("FadeOut");
        StartCoroutine(TimeUtils.Delay(boat.node.Destroy, FadeDuration));
    }
}
