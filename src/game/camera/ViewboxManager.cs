namespace Clv;

/// <summary>Applies the scene's frame edits and knows them by name.</summary>
[Order(-50)]
public class ViewboxManager : VexelBehavior
{
    public static ViewboxManager main;
    public Viewbox viewbox;
    public ViewboxEdit[] edits = [];
    public Dictionary<string, ViewboxEdit> lookup = [];
}
