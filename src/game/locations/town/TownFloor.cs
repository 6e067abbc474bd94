namespace Clv;

/// <summary>Ground to which a click moves the cat.</summary>
public class TownFloor : VexelBehavior
{
    public void OnPointerRelease()
    {
        if (!Pointer.overlay) Call(Pointer.GetWorldPoint());
    }

    public void OnTap() => Call(Touches.GetWorldPoint());

    static void Call(Vector3 place)
    {
        // The cat stays while it takes part in an action.
        if (!TownCat.main.Exists() || Actor.current.Exists()) return;
        TownCat.main.Go(place);
        Quiots.Instantiate();
        Quiots.main.Place(place, TownCat.main.node.Position);
        Quiots.main.Display();
    }
}
