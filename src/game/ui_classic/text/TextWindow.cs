namespace Clv;

/// <summary>The Classic window of a conversation. So far conversations only say where they would like it.</summary>
public class TextWindow : Behaviour
{
    public enum Placement { Auto, Above, Below }
    [Flags]
    public enum Locking { None, Horizontal, Vertical, All }
}
