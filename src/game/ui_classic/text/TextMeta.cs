namespace Clv;

/// <summary>Dresses a Classic text: its size, its materials, its effects.</summary>
public class TextMeta : Behaviour
{
    public string group = "";
    public int scale;
    public int queue = -1;
    public bool ignoreLocLineSpacing;
    public BitmapText mesh;

    public void SetText(string source)
    {
        if (mesh.Exists()) mesh.text = source;
    }
    public void Install() { }
    public void ReInstall() { }
}
