namespace Clv;

/// <summary>Names the caption of the thing that it stands on.</summary>
public class Subtitle : Behaviour
{
    public enum Layer { Loc, Dialog, Sound, AreaLabel }

    public Layer layer;
    public string us, tid;
    public bool isAvailable => !string.IsNullOrEmpty(us);
    public int layerIndex => (int)layer;
}
