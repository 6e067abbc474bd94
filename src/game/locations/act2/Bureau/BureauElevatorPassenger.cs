namespace Clv;

/// <summary>Somebody who wants to ride, from the call until he has stepped out again.</summary>
public class BureauElevatorPassenger : IComparable<BureauElevatorPassenger>
{
    public CharacterManager character;
    /// <summary>How the character kept clear of others, and where it could walk, before it boarded.</summary>
    public bool avoidance;
    public int areaMask;
    public int startFloor, endFloor;
    /// <summary>Stands in the cab.</summary>
    public bool isCollected;
    /// <summary>Has yet to choose a floor, once inside.</summary>
    public bool isInteractive;
    /// <summary>Seconds for which it still holds the doors.</summary>
    public float interactiveTimeout;
    /// <summary>The nearest to the door goes first.</summary>
    public float priority;
    public Action fn;

    /// <summary>Where it stands in the cab, or is about to.</summary>
    public Node place;

    public int Direction => Math.Sign(endFloor - startFloor);
    /// <summary>On its way in, inside, or on its way out.</summary>
    public bool IsRiding => place != null;

    public int CompareTo(BureauElevatorPassenger other) => priority.CompareTo(other.priority);

    /// <summary>Walks into the cab.</summary>
    public void Collect()
    {
        var elevator = BureauElevator.main;
        interactiveTimeout = float.PositiveInfinity;
        place = elevator.FreePlace();
        var agent = character.agent;
        (avoidance, areaMask) = (agent.avoidsOthers, agent.areaMask);
        agent.avoidsOthers = false;
        NavMeshUtils.EnableLayer(agent, NavMeshLayer.Conditional);
        elevator.Lead(this, place, OnCollected);
        elevator.passengerCount++;
    }

    public void OnCollected()
    {
        isCollected = true;
        character.agent.enabled = false;
    }

    public void OnDeposited()
    {
        isCollected = false;
        fn?.Invoke();
    }

    /// <summary>The cab itself lets people out.</summary>
    public void Deposit() { }

    /// <summary>Goes with whom it came, if it came with somebody.</summary>
    public void Accompany()
    {
        if (character.Get<CharacterCompanion>() is not { } companion) return;
        companion.enabled = false;
        companion.enabled = true;
    }

    /// <summary>Walks again as it did before it boarded.</summary>
    public void GiveBack()
    {
        if (!IsRiding || !character.Exists()) return;
        (character.agent.avoidsOthers, character.agent.areaMask) = (avoidance, areaMask);
        place = null;
    }
}
