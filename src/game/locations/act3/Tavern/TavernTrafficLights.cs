namespace Clv;

/// <summary>They were too good to be thrown away. They hang on a cable in the wind, and still take turns.</summary>
public class TavernTrafficLights : VexelBehavior
{
    const float Go = 15, Slow = 5, Clear = 3;

    public Node cable, light1, light2, light3, light4;
    public Node greenFront1, yellowFront1, redFront1, greenFront2, yellowFront2, redFront2;
    public Node greenSide1, yellowSide1, redSide1, greenSide2, yellowSide2, redSide2;
    double hung;

    protected override void Start()
    {
        hung = Clock.Time;
        Run(TakeTurns());
    }

    IEnumerator<Wait> TakeTurns()
    {
        Switch(false, yellowFront1, yellowFront2, redFront1, redFront2, greenSide1, greenSide2, yellowSide1, yellowSide2);
        while (true)
        {
            yield return Wait.Seconds(Go);
            Change(greenFront1, yellowFront1, greenFront2, yellowFront2);
            yield return Wait.Seconds(Slow);
            Change(yellowFront1, redFront1, yellowFront2, redFront2);
            yield return Wait.Seconds(Clear);
            Change(redSide1, greenSide1, redSide2, greenSide2);
            yield return Wait.Seconds(Go);
            Change(greenSide1, yellowSide1, greenSide2, yellowSide2);
            yield return Wait.Seconds(Slow);
            Change(yellowSide1, redSide1, yellowSide2, redSide2);
            yield return Wait.Seconds(Clear);
            Change(redFront1, greenFront1, redFront2, greenFront2);
            yield return null;
        }
    }

    static void Change(Node off1, Node on1, Node off2, Node on2)
    {
        Switch(false, off1, off2);
        Switch(true, on1, on2);
    }

    static void Switch(bool on, params Node[] lamps)
    {
        foreach (var lamp in lamps) lamp.Active = on;
    }

    protected override void Update()
    {
        double t = Clock.Time - hung;
        cable.LocalEuler = new Vector3(0, 2 * MathF.Sin(t), 0);
        Sway(light1, 2 * t, 0);
        Sway(light2, 2 * t, 0.25f);
        Sway(light3, 2.33f * t, 0.33f);
        Sway(light4, 1.66f * t, 0.45f);
    }

    static void Sway(Node light, double phase, float off) => light.LocalEuler = new Vector3(0, 4 * MathF.Sin(phase) + off, 45);
}
