namespace Clv;

/// <summary>The bell on the reception desk.</summary>
public class BureauReceptionistBell : VexelBehavior
{
    public Actor bellActor;
}
