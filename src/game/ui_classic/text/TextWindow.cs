// Waits for its owner.
namespace Clv;

public class TextWindow : Behaviour
{
    public enum Placement { Auto, Above, Below }
    [Flags]
    public enum Locking { None, Horizontal, Vertical, All }
}
