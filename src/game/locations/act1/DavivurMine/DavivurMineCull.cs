namespace Clv;

public enum DavivurMineCullMode { Show, Hide }

/// <summary>A part of the mountain.</summary>
public class DavivurMineCull : CameraCull
{
    public DavivurMineCullMode mode;

    protected override bool ShownInside => mode == DavivurMineCullMode.Show;
}
