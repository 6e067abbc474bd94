using Clv;

namespace Ziruvodo.Modern;

/// <summary>Mirrors its node in languages that are read from right to left.</summary>
public class LocMirror : VexelBehavior
{
    protected override void Create()
    {
        if (LocManager.main.isRightToLeftLanguage) node.LocalScale *= new Vector3(-1, 1, 1);
    }
}
