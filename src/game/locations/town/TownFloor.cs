namespace Clv;

/// <summary>Sends the cat to the point that the player clicks or taps.</summary>
public class TownFloor : VexelBehavior
{
    public void OnPointerRelease()
    {
        if (!Pointer.overlay) MoveCat(Pointer.GetWorldPoint());
    }

    public void OnTap() => MoveCat(Touches.GetWorldPoint());

    static void MoveCat(Vector3 position)
    {
        // The cat stays while it takes part in an action.
        if (!TownCat.main.Exists() || Actor.current.Exists()) return;
        TownCat.main.MoveTo(position);
        Quiots.Instantiate();
        Quiots.main.Place(position, TownCat.main.node.Position);
        Quiots.main.Display();
    }
}
