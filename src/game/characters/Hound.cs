namespace Clv;

public class Hound : VexelBehavior
{
    public void Sniff() { }
    public void Sit() { }
    public void Stand() { }
    public void OnSniff() { }
}
