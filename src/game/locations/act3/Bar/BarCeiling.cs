namespace Clv;

/// <summary>The ceiling of the bar. It lifts off, tile by tile, and lets the night in.</summary>
public class BarCeiling : VexelBehavior
{
    [Singleton] public static BarCeiling main;

    /// <summary>What tiles and the whole gain a second; 1 is all the way up.</summary>
    public float baseSpeed = 0.05f, baseSpeedGlobal = 0.025f;
    public float minSpeedFactor = 1, maxSpeedFactor = 1.25f;
    /// <summary>How much later a tile goes for each metre from the origin, and how many of those metres are chance.</summary>
    public float offsetFactor = 0.05f, randomOffsetFactor = 3;
    /// <summary>Above it the first one lifts off.</summary>
    public Node origin;
    public List<BarCeilingTile> tiles = [];
    public bool elevated;
    public float time, timeTarget;

    protected override void Update() => time = Motion.MoveTowards(time, timeTarget, baseSpeedGlobal * Clock.Delta);

    public void Elevate()
    {
        foreach (var tile in tiles) tile.Elevate();
        Set(true, 0, 1);
        if (BarSky.main.Exists()) BarSky.main.time = 0;
    }

    public void Lower()
    {
        foreach (var tile in tiles) tile.Lower();
        Set(false, 1, 0);
    }

    /// <summary>At once.</summary>
    public void Show()
    {
        foreach (var tile in tiles) tile.time = tile.timeTarget = 0;
        Set(false, 0, 0);
    }

    /// <summary>At once.</summary>
    public void Hide()
    {
        foreach (var tile in tiles) tile.time = tile.timeTarget = 1;
        Set(true, 1, 1);
    }

    void Set(bool up, float from, float to) => (elevated, time, timeTarget) = (up, from, to);
}
