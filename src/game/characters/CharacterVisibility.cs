namespace Clv;

/// <summary>Forwards changes of visibility from a part of the body to the character.</summary>
public class CharacterVisibility : VexelBehavior
{
    void OnVisible() => node.Parent.Send(nameof(OnVisible));
    void OnInvisible() => node.Parent.Send(nameof(OnInvisible));
}

/// <summary>Keeps the torso at the hip, for models in which both have the same parent.</summary>
public class CharacterAnimationFix : VexelBehavior
{
    public Node torso, hip;

    protected override void Create() => (torso, hip) = (TransformUtils.FuzzyFindRecursive(node, "Torso"), TransformUtils.FuzzyFindRecursive(node, "Hip"));

    protected override void LateUpdate()
    {
        if (torso.Exists() && hip.Exists()) torso.LocalPosition = hip.LocalPosition;
    }
}
