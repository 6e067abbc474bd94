namespace Clv;

/// <summary>Other boats on the river. The event "enter-", followed by a boat's id, creates one near the player's boat.</summary>
public class RiverworldEncounters : VexelBehavior
{
    /// <summary>Templates, from which any number of boats can be created.</summary>
    public List<RiverworldBoat> boats = [];
    public float lead = 0.5f, speed = 0.5f;

    readonly List<RiverworldBoat> createdBoats = [];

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
        boat.SetLocation(RiverworldManager.main.boat.location + lead);
        createdBoats.Add(boat);
    }

    /// <summary>Removes boats that have left the loaded part of the river.</summary>
    protected override void Update()
    {
        var river = RiverworldManager.main;
        createdBoats.RemoveAll(boat =>
        {
            bool isOutOfRange = boat.location < river.tail.location || boat.location > river.head.location + river.head.length;
            if (isOutOfRange) boat.node.Destroy();
            return isOutOfRange;
        });
    }
}
