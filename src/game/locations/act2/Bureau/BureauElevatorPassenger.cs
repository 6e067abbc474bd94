namespace Clv;

/// <summary>A passenger of <see cref="BureauElevator"/>, from the call until the character has got out.</summary>
public class BureauElevatorPassenger : IComparable<BureauElevatorPassenger>
{
    public CharacterManager character;
    /// <summary>Settings of the character's agent before it boarded.</summary>
    public bool avoidance;
    public int areaMask;
    public int startFloor, endFloor;
    /// <summary>Whether the character has entered the cab and not yet got out.</summary>
    public bool isCollected;
    /// <summary>Whether the player has yet to choose a floor.</summary>
    public bool isInteractive;
    /// <summary>Seconds for which the doors still wait for this member of the party.</summary>
    public float interactiveTimeout;
    /// <summary>Distance to the doors in metres. The closest passenger moves first.</summary>
    public float priority;
    public Action fn;

    /// <summary>The passenger's position in the cab, set as soon as the character boards.</summary>
    public Node cabPosition;

    public int Direction => Math.Sign(endFloor - startFloor);
    /// <summary>Whether the character is boarding, in the cab, or getting out.</summary>
    public bool IsRiding => cabPosition != null;

    public int CompareTo(BureauElevatorPassenger other) => priority.CompareTo(other.priority);

    /// <summary>Sends the character into the cab.</summary>
    public void Collect()
    {
        var elevator = BureauElevator.main;
        interactiveTimeout = float.PositiveInfinity;
        cabPosition = elevator.FindFreePosition();
        var agent = character.agent;
        (avoidance, areaMask) = (agent.avoidsOthers, agent.areaMask);
        agent.avoidsOthers = false;
        NavMeshUtils.EnableLayer(agent, NavMeshLayer.Conditional);
        elevator.MovePassenger(this, cabPosition, OnCollected);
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

    /// <summary><see cref="BureauElevator"/> itself lets passengers out.</summary>
    public void Deposit() { }

    /// <summary>Makes a companion follow its character again.</summary>
    public void ResumeFollowing()
    {
        if (character.Get<CharacterCompanion>() is not { } companion) return;
        companion.enabled = false;
        companion.enabled = true;
    }

    /// <summary>Restores the agent's settings from before boarding, and frees the position in the cab.</summary>
    public void RestoreAgent()
    {
        if (!IsRiding || !character.Exists()) return;
        (character.agent.avoidsOthers, character.agent.areaMask) = (avoidance, areaMask);
        cabPosition = null;
    }
}
