namespace Clv;

public enum DavivurMineCullMode { Show, Hide }

/// <summary>A part of the mine that is shown or hidden while the camera is in this volume.</summary>
public class DavivurMineCull : CameraCull
{
    public DavivurMineCullMode mode;

    protected override bool ShownInside => mode == DavivurMineCullMode.Show;
}
