namespace Clv;

/// <summary>One drawing that the machine can show.</summary>
public class ZaveriScene
{
    public string name;
    public Node root;
}
