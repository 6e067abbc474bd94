namespace Clv;

public enum DavivurMineCullMode { Show, Hide }

/// <summary>Shows or hides a part of the mine while the camera is in this volume.</summary>
public class DavivurMineCull : CameraCull
{
    public DavivurMineCullMode mode;

    protected override bool ShownInside => mode == DavivurMineCullMode.Show;
}
