namespace Clv;

/// <summary>Activates one of two nodes, depending on the style of the interface.</summary>
public class StyleVariants : Behaviour
{
    public Node modernVersion, classicVersion;

    protected override void Start() => (GameSettings.main.epoch == Epoch.Modern ? modernVersion : classicVersion).IsActive = true;
}
