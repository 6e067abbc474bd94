using System.Globalization;

namespace Clv;

/// <summary>A claw machine. Conversations move the claw from cell to cell; story variables decide whether it keeps the prize.</summary>
public class RestaurantClawGame : VexelBehavior
{
    public enum State { Move, Reach, Grab, Return, Drop, Done }

    const string Wins = "temp:prize-x=temp:claw-x+temp:prize-y=temp:claw-y+restaurant-claw-game-prize=headphones+claw-full-strength";
    /// <summary>Distance between cells in metres.</summary>
    const float Cell = 0.25f;
    const float Height = 1.7f;
    /// <summary>Cells per second for the carriage, and progress per second (1 is all of it) for the claw's descent and its grip.</summary>
    const float Pace = 0.5f;
    /// <summary>Progress of the prize's fall per second; 1 is all of it.</summary>
    const float FallPace = 1.5f;
    /// <summary>Local z of the raised claw.</summary>
    const float Up = -0.2f;
    /// <summary>Metres that the claw descends.</summary>
    const float Depth = 0.4f;
    /// <summary>Angle of the fingers when they close on nothing.</summary>
    const float Closed = -65;
    /// <summary>Angle of the fingers round the prize.</summary>
    const float ClosedOnPrize = -45;
    /// <summary>Cell above the chute, in both directions.</summary>
    const int Chute = 1;

    /// <summary>The carriage, the claw that hangs from it, its fingers, and the prize.</summary>
    public Node clawMechanism, clawGroup;
    public Node[] clawLegs = [];
    public Node prize;

    public State state;
    /// <summary>Target cell of the carriage.</summary>
    public int x, y;
    public bool havePrize, canGrab, grabbing;
    public float xTime, yTime, reachTime, reachTarget, grabTime, grabTarget, dropTime;

    bool Busy => grabbing || havePrize;

    // ---- script methods

    public void MoveLeft() => Head(x + 1, y);
    public void MoveRight() => Head(x - 1, y);
    public void MoveForward() => Head(x, y + 1);
    public void MoveBackwards() => Head(x, y - 1);
    public void SetPosition(int x_, int y_) => Head(x_, y_);

    void Head(int toX, int toY)
    {
        if (!Busy) (x, y) = (toX, toY);
    }

    public void SetX(string text)
    {
        if (!Busy) (x, state) = (Number(text), State.Move);
    }

    public void SetY(string text)
    {
        if (!Busy) (y, state) = (Number(text), State.Move);
    }

    static int Number(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

    public void Grab()
    {
        if (!canGrab || grabbing) return;
        grabbing = true;
        reachTarget = 1;
        state = State.Reach;
    }

    // ---- update

    protected override void Update()
    {
        switch (state)
        {
            case State.Move: Travel(); break;
            case State.Reach: Reach(); break;
            case State.Grab: Close(); break;
            case State.Return: Return(); break;
            case State.Drop: Drop(); break;
        }
    }

    void Travel()
    {
        xTime = Motion.MoveTowards(xTime, x, Pace * Clock.Delta);
        yTime = Motion.MoveTowards(yTime, y, Pace * Clock.Delta);
        clawMechanism.LocalPosition = new Vector3(Cell * xTime, Height, Cell * yTime);
        canGrab = Maths.Approximately(xTime, x) && Maths.Approximately(yTime, y);
        if (!canGrab) return;
        if (havePrize) (state, grabTarget) = (State.Drop, 0);
        else EventManager.TriggerEvent("claw-game-ready");
    }

    void Lower()
    {
        reachTime = Motion.MoveTowards(reachTime, reachTarget, Pace * Clock.Delta);
        TransformUtils.SetLocalPositionZ(clawGroup, Up - Depth * Math.Clamp(reachTime, 0, 1));
    }

    void Reach()
    {
        Lower();
        if (reachTime != 1) return;
        (state, grabTarget) = (State.Grab, 1);
        havePrize = GameStateManager.CheckCondition(Wins);
        if (!havePrize) return;
        prize.SetParent(clawGroup);
        (prize.LocalPosition, prize.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        GameStateManager.SetGameVar("restaurant-won-claw-game", true);
        Trophies.AwardTrophy(Trophies.TrophyType.HEADPHONES);
    }

    void Close()
    {
        grabTime = Motion.MoveTowards(grabTime, grabTarget, Pace * Clock.Delta);
        float angle = (havePrize ? ClosedOnPrize : Closed) * Math.Clamp(1.5f * grabTime, 0, 1);
        foreach (var leg in clawLegs) leg.LocalEuler = leg.LocalEuler with { X = angle };
        if (state != State.Grab) return;
        if (grabTime == 0) (state, reachTarget) = (State.Return, 0);
        if (grabTime != 1) return;
        if (havePrize) (state, reachTarget) = (State.Return, 0);
        else grabTarget = 0;
    }

    void Return()
    {
        Lower();
        if (reachTime != 0) return;
        state = State.Move;
        if (havePrize)
        {
            x = y = Chute;
            return;
        }
        grabbing = false;
        EventManager.TriggerEvent("claw-game-ready");
        EventManager.TriggerEvent("claw-game-lost");
    }

    void Drop()
    {
        Close();
        dropTime = Motion.MoveTowards(dropTime, 1, FallPace * Clock.Delta);
        TransformUtils.SetLocalPositionZ(prize, -Math.Clamp(dropTime * dropTime * dropTime, 0, 1));
        if (dropTime != 1) return;
        EventManager.TriggerEvent("claw-game-won");
        state = State.Done;
    }
}
