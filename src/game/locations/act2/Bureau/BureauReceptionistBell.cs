namespace Clv;

/// <summary>The bell on the desk in the hall.</summary>
public class BureauReceptionistBell : VexelBehavior
{
    public Actor bellActor;
}
