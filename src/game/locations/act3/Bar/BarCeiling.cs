namespace Clv;

/// <summary>The ceiling of the bar, which lifts off tile by tile and reveals the night sky.</summary>
public class BarCeiling : VexelBehavior
{
    [Singleton] public static BarCeiling main;

    /// <summary>Speed of the tiles, before their random factor, and of <see cref="time"/>, in complete lifts per second.</summary>
    public float baseSpeed = 0.05f, baseSpeedGlobal = 0.025f;
    public float minSpeedFactor = 1, maxSpeedFactor = 1.25f;
    /// <summary>Delay of a tile for each metre from <see cref="origin"/>, in complete lifts, and the largest random distance in metres that is subtracted first.</summary>
    public float offsetFactor = 0.05f, randomOffsetFactor = 3;
    /// <summary>The ceiling begins to lift near this node.</summary>
    public Node origin;
    public List<BarCeilingTile> tiles = [];
    public bool elevated;
    public float time, timeTarget;

    protected override void Update() => time = Motion.MoveTowards(time, timeTarget, baseSpeedGlobal * Clock.Delta);

    public void Elevate()
    {
        foreach (var tile in tiles) tile.Elevate();
        SetState(true, 0, 1);
        if (BarSky.main.Exists()) BarSky.main.time = 0;
    }

    public void Lower()
    {
        foreach (var tile in tiles) tile.Lower();
        SetState(false, 1, 0);
    }

    /// <summary>Closes the ceiling without animation.</summary>
    public void Show()
    {
        foreach (var tile in tiles) tile.time = tile.timeTarget = 0;
        SetState(false, 0, 0);
    }

    /// <summary>Opens the ceiling without animation.</summary>
    public void Hide()
    {
        foreach (var tile in tiles) tile.time = tile.timeTarget = 1;
        SetState(true, 1, 1);
    }

    void SetState(bool isElevated, float initialTime, float targetTime) => (elevated, time, timeTarget) = (isElevated, initialTime, targetTime);
}
