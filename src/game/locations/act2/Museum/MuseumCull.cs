namespace Clv;

public enum MuseumCullMode { Show, Hide }

/// <summary>Shows or hides a part of the museum while the camera is in this volume.</summary>
public class MuseumCull : CameraCull
{
    public MuseumCullMode mode;

    protected override bool ShownInside => mode == MuseumCullMode.Show;
}
