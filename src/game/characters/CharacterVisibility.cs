namespace Clv;

/// <summary>Tells the character when this part of it comes into sight or leaves it.</summary>
public class CharacterVisibility : VexelBehavior
{
    void OnVisible() => node.Parent.Send(nameof(OnVisible));
    void OnInvisible() => node.Parent.Send(nameof(OnInvisible));
}

/// <summary>Keeps the torso where the hip is, in bodies in which they stand side by side.</summary>
public class CharacterAnimationFix : VexelBehavior
{
    public Node torso, hip;

    protected override void Create() => (torso, hip) = (TransformUtils.FuzzyFindRecursive(node, "Torso"), TransformUtils.FuzzyFindRecursive(node, "Hip"));

    protected override void LateUpdate()
    {
        if (torso.Exists() && hip.Exists()) torso.LocalPosition = hip.LocalPosition;
    }
}
