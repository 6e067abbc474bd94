namespace Clv;

public class Dog : VexelBehavior
{
    public static Dog main;
}
