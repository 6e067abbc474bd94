namespace Clv;

/// <summary>Around the truck: whoever comes back to it is Ravida again before he can drive off. And whoever runs to Ravida, wherever he is.</summary>
public class MuseumParkingRavidaSwitchZone : MuseumParkingSwitchZone
{
    /// <summary>So near to Ravida a tap means him, and Duvo has come to him.</summary>
    const float Beside = 3.2f;
    /// <summary>One looks along the water: what lies before or behind somebody is a hand's breadth in the picture.</summary>
    const float Flat = 0.25f;

    Vector3 heeded;
    bool sought;

    protected override CharacterManager Player => duvo;
    protected override CharacterManager Other => ravida;

    protected override void Update()
    {
        if (!isDuvo)
        {
            (heeded, sought) = (Marker.main.target, false);
            return;
        }
        if (Busy) return;
        Heed();
        if (!Stands && !(sought && Rests && IsBesideHim(duvo.node.Position))) return;
        timer = Motion.Towards(timer, timeoutBeforeSwitch, Clock.Delta);
        Look();
        if (timer >= timeoutBeforeSwitch) HandOver(SwitchToRavida());
    }

    /// <summary>Who is run to stops, and waits.</summary>
    void Heed()
    {
        if (Marker.main.target == heeded) return;
        heeded = Marker.main.target;
        sought = IsBesideHim(heeded);
        if (sought) ravida.ClearMove();
    }

    bool IsBesideHim(Vector3 place)
    {
        var away = place - ravida.node.Position;
        return new Vector2(away.X, away.Z * Flat).Length() < Beside;
    }

    IEnumerator<Wait> SwitchToRavida()
    {
        isDuvo = false;
        ravida.ClearMove();
        yield return Wait.Seconds(1);
        duvoPlay.enabled = true;
        Play(ravida, duvo);
        ravida.platform.maxSpeed = 5;
        ravida.platform.runThreshold = 2;
        Announce();
    }
}
