using System.Globalization;

namespace Clv;

/// <summary>A claw machine. Conversations move the claw from cell to cell; story variables decide whether it keeps the prize.</summary>
public class RestaurantClawGame : VexelBehavior
{
    public enum State { Move, Reach, Grab, Return, Drop, Done }

    const string WinCondition = "temp:prize-x=temp:claw-x+temp:prize-y=temp:claw-y+restaurant-claw-game-prize=headphones+claw-full-strength";
    /// <summary>Distance between cells in metres.</summary>
    const float CellSize = 0.25f;
    const float CarriageHeight = 1.7f;
    /// <summary>Cells per second for the carriage; for the claw's height and its grip, the fraction of the movement per second.</summary>
    const float MoveSpeed = 0.5f;
    /// <summary>Fraction of the prize's fall per second.</summary>
    const float FallSpeed = 1.5f;
    /// <summary>Local z of the raised claw.</summary>
    const float RaisedZ = -0.2f;
    /// <summary>Metres that the claw descends.</summary>
    const float ReachDepth = 0.4f;
    /// <summary>Angle of the legs when they close on nothing.</summary>
    const float ClosedAngle = -65;
    /// <summary>Angle of the legs round the prize.</summary>
    const float HoldingAngle = -45;
    /// <summary>Cell above the chute, in both directions.</summary>
    const int ChuteCell = 1;

    /// <summary>The carriage, the claw that hangs from it, its legs, and the prize.</summary>
    public Node clawMechanism, clawGroup;
    public Node[] clawLegs = [];
    public Node prize;

    public State state;
    /// <summary>Target cell of the carriage.</summary>
    public int x, y;
    public bool havePrize, canGrab, grabbing;
    public float xTime, yTime, reachTime, reachTarget, grabTime, grabTarget, dropTime;

    bool IsBusy => grabbing || havePrize;

    // ---- script methods

    public void MoveLeft() => SetTarget(x + 1, y);
    public void MoveRight() => SetTarget(x - 1, y);
    public void MoveForward() => SetTarget(x, y + 1);
    public void MoveBackwards() => SetTarget(x, y - 1);
    public void SetPosition(int newX, int newY) => SetTarget(newX, newY);

    void SetTarget(int newX, int newY)
    {
        if (!IsBusy) (x, y) = (newX, newY);
    }

    public void SetX(string text)
    {
        if (!IsBusy) (x, state) = (ParseCell(text), State.Move);
    }

    public void SetY(string text)
    {
        if (!IsBusy) (y, state) = (ParseCell(text), State.Move);
    }

    static int ParseCell(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);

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
            case State.Move: MoveCarriage(); break;
            case State.Reach: Reach(); break;
            case State.Grab: MoveClawLegs(); break;
            case State.Return: Return(); break;
            case State.Drop: Drop(); break;
        }
    }

    void MoveCarriage()
    {
        xTime = Motion.MoveTowards(xTime, x, MoveSpeed * Clock.Delta);
        yTime = Motion.MoveTowards(yTime, y, MoveSpeed * Clock.Delta);
        clawMechanism.LocalPosition = new Vector3(CellSize * xTime, CarriageHeight, CellSize * yTime);
        canGrab = Maths.Approximately(xTime, x) && Maths.Approximately(yTime, y);
        if (!canGrab) return;
        if (havePrize) (state, grabTarget) = (State.Drop, 0);
        else EventManager.TriggerEvent("claw-game-ready");
    }

    void MoveVertically()
    {
        reachTime = Motion.MoveTowards(reachTime, reachTarget, MoveSpeed * Clock.Delta);
        TransformUtils.SetLocalPositionZ(clawGroup, RaisedZ - ReachDepth * Math.Clamp(reachTime, 0, 1));
    }

    void Reach()
    {
        MoveVertically();
        if (reachTime != 1) return;
        (state, grabTarget) = (State.Grab, 1);
        havePrize = GameStateManager.CheckCondition(WinCondition);
        if (!havePrize) return;
        prize.SetParent(clawGroup);
        (prize.LocalPosition, prize.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        GameStateManager.SetGameVar("restaurant-won-claw-game", true);
        Trophies.AwardTrophy(Trophies.TrophyType.HEADPHONES);
    }

    void MoveClawLegs()
    {
        grabTime = Motion.MoveTowards(grabTime, grabTarget, MoveSpeed * Clock.Delta);
        float angle = (havePrize ? HoldingAngle : ClosedAngle) * Math.Clamp(1.5f * grabTime, 0, 1);
        foreach (var leg in clawLegs) leg.LocalEuler = leg.LocalEuler with { X = angle };
        if (state != State.Grab) return;
        if (grabTime == 0) (state, reachTarget) = (State.Return, 0);
        if (grabTime != 1) return;
        if (havePrize) (state, reachTarget) = (State.Return, 0);
        else grabTarget = 0;
    }

    void Return()
    {
        MoveVertically();
        if (reachTime != 0) return;
        state = State.Move;
        if (havePrize)
        {
            x = y = ChuteCell;
            return;
        }
        grabbing = false;
        EventManager.TriggerEvent("claw-game-ready");
        EventManager.TriggerEvent("claw-game-lost");
    }

    void Drop()
    {
        MoveClawLegs();
        dropTime = Motion.MoveTowards(dropTime, 1, FallSpeed * Clock.Delta);
        TransformUtils.SetLocalPositionZ(prize, -Math.Clamp(dropTime * dropTime * dropTime, 0, 1));
        if (dropTime != 1) return;
        EventManager.TriggerEvent("claw-game-won");
        state = State.Done;
    }
}
