namespace Clv;

/// <summary>Ground on which one calls the cat.</summary>
public class TownFloor : VexelBehavior
{
    public void OnPointerRelease()
    {
        if (!Pointer.overlay) Call(Pointer.GetWorldPoint());
    }

    public void OnTap() => Call(Touches.GetWorldPoint());

    static void Call(Vector3 place)
    {
        // It doesn't come while somebody talks to it.
        if (!TownCat.main.Exists() || Actor.current.Exists()) return;
        TownCat.main.Go(place);
        Quiots.Instantiate();
        Quiots.main.Place(place, TownCat.main.node.Position);
        Quiots.main.Display();
    }
}
