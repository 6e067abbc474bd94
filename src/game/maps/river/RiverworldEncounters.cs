namespace Clv;

/// <summary>Other boats: "enter-" and the name of one brings it on, a little way ahead.</summary>
public class RiverworldEncounters : VexelBehavior
{
    /// <summary>Each may come as often as somebody asks for it.</summary>
    public List<RiverworldBoat> boats = [];
    public float lead = 0.5f, speed = 0.5f;

    readonly List<RiverworldBoat> met = [];

    protected override void Start()
    {
        foreach (var boat in boats) EventManager.AddEventListener("enter-" + boat.id, () => Enter(boat));
    }

    void Enter(RiverworldBoat template)
    {
        var boat = Templates.Copy(template.node).Get<RiverworldBoat>();
        boat.updateForLocation = false;
        boat.maxSpeed = speed;
        boat.node.Active = true;
        boat.SetLocation(RiverworldManager.main.boat.location + lead);
        met.Add(boat);
    }

    /// <summary>Whom the river has no more place for is gone.</summary>
    protected override void Update()
    {
        var river = RiverworldManager.main;
        met.RemoveAll(boat =>
        {
            bool gone = boat.location < river.tail.location || boat.location > river.head.location + river.head.length;
            if (gone) boat.node.Destroy();
            return gone;
        });
    }
}
