/*
 * Polls the stick's state each frame and turns it into calls to the truck's Drive. Start and move
 * record the offset, stop clears only stickActive, and all three end in Retarget. While an actor
 * is current, actors are suppressed or a dialog runs, the handlers change nothing.
 */
namespace Clv;

/// <summary>Gamepad control of the truck: it drives to the position on the ring at which the stick points.</summary>
public class UnderworldGamepad : VexelBehavior
{
    [Singleton] public static UnderworldGamepad main;
    public Vector3 stick;
    public bool stickActive;

    static bool IsSuppressed => Actor.current.Exists() || Actor.suppressAll || DialogManager.main.OrNull()?.dialogRunning == true;

    protected override void Update()
    {
        if (!Stick.inUse || !Stick.main.Exists()) return;
        switch (Stick.main.state)
        {
            case StickState.Start: OnStickStart(); break;
            case StickState.Stop: OnStickStop(); break;
            case StickState.Move: OnStickMove(); break;
        }
    }

    void OnStickStart()
    {
        if (IsSuppressed) return;
        stickActive = true;
        OnStickMove();
    }

    void OnStickMove()
    {
        if (IsSuppressed) return;
        stick = new Vector3(Stick.main.offset, 0);
        Retarget();
    }

    void OnStickStop()
    {
        if (IsSuppressed) return;
        stickActive = false;
        Retarget();
    }

    void Retarget()
    {
        var truck = UnderworldTruck.main;
        // The stick's Y becomes Z in the world: (0, 1) gives (0, 0, 1).
        var direction = new Vector3(stick.X, 0, stick.Y).Normalized();
        // After release, the truck's present speed without its sign replaces the angle to the
        // target, and the direction is still that of the last offset.
        truck.Drive(stickActive ? Rotations.Angle(direction, truck.node.Forward) : MathF.Abs(truck.timeVelocity), direction);
    }
}
