namespace Clv;

/// <summary>The subtitle of its node, and the layer in which it is shown.</summary>
public class Subtitle : Behaviour
{
    public enum Layer { Loc, Dialog, Sound, AreaLabel }

    public Layer layer;
    public string us, tid;
    public bool isAvailable => !string.IsNullOrEmpty(us);
    public int layerIndex => (int)layer;
}
