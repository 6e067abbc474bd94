namespace Clv;

/// <summary>Looks different in each style of the interface: shows the version of the one in force.</summary>
public class StyleVariants : Behaviour
{
    public Node modernVersion, classicVersion;

    protected override void Start() => (GameSettings.main.epoch == Epoch.Modern ? modernVersion : classicVersion).Active = true;
}
