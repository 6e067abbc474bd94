namespace Clv;

/// <summary>A simulation scene: one of the drawings that the machine can show.</summary>
public class ZaveriScene
{
    public string name;
    public Node root;
}
