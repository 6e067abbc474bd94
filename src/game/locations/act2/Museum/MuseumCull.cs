namespace Clv;

public enum MuseumCullMode { Show, Hide }

/// <summary>A part of the Museum.</summary>
public class MuseumCull : CameraCull
{
    public MuseumCullMode mode;

    protected override bool ShownInside => mode == MuseumCullMode.Show;
}
