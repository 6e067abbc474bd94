using Clv;

namespace Ziruvodo.Modern;

/// <summary>A picture that looks the other way where one reads from right to left.</summary>
public class LocMirror : VexelBehavior
{
    protected override void Create()
    {
        if (LocManager.main.isRightToLeftLanguage) node.LocalScale *= new Vector3(-1, 1, 1);
    }
}
