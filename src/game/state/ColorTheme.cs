namespace Clv;

/// <summary>Colours of the interface.</summary>
public static class ColorTheme
{
    public static readonly Colour primary = new(1, 1, 1);
    public static readonly Colour secondary = new(0, 1, 0.53f);
    public static readonly Colour tertiary = new(0.87f, 0.67f, 0.27f);
    public static readonly Colour quaternary = new(1, 0.87f, 0.47f);
    public static readonly Colour focus = secondary;
    public static readonly Colour option = tertiary;
    public static readonly Colour selected = tertiary;
    public static readonly Colour pressed = primary;

    // Lyrics: words that have been sung, words that are still to come, and the two parts of the word that is being sung.
    public static readonly Colour kPast = new(1, 1, 1);
    public static readonly Colour kUpcoming = new(1, 1, 1, 0.5f);
    public static readonly Colour kCurrentWordPast = new(0, 1, 0.53f);
    public static readonly Colour kCurrentWordUpcoming = new(0, 1, 0.53f, 0.5f);

    public static readonly Colour viewboxUI = new(1, 0.5f, 0.5f);
    public static readonly Colour viewboxUser = new(0, 1, 1);
    public static readonly Colour viewboxEdit = new(0.5f, 0.7f, 1);
}
