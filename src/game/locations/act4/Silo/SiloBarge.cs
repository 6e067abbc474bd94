namespace Clv;

/// <summary>The barge that takes a truck and everybody else across.</summary>
public class SiloBarge : TippingFloat
{
    public static SiloBarge main;

    protected override void Create()
    {
        if (!main.Exists()) main = this;
        base.Create();
    }
}
