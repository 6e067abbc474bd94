namespace Clv;

/// <summary>A title card: centred lines of large letters that fade in and out.</summary>
public class Titler : Behaviour
{
    public float opacity;
    public bool show, visible;

    public void Add(string text, string font = "", int scale = 0) { }
    public void Layout() { }
    public void Clear() { }
    public void Show() => show = true;
    public void Hide() => show = false;
}
