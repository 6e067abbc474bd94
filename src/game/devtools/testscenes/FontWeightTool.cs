/*
 * Takes the distance between pressing and releasing the mouse button as a stroke width, and
 * reports it in pixels, relative to the font size and as a running average. Samples hold for one
 * layout only, so a new layout of the text clears them, as Space does.
 */
namespace Clv;

/// <summary>Measures strokes by hand: drag across one, several times. Space clears the samples.</summary>
public class FontWeightTool : VexelBehavior
{
    public SdfText textMesh;
    public int fontWeight = 400;
    Vector2 startPoint;
    readonly List<float> strokeSamples = [];

    protected override void Create() => textMesh.LaidOut += OnLaidOut;
    protected override void Start() => textMesh.text = LocManager.main.activeLanguage.displayName;

    void OnLaidOut(SdfText text) => strokeSamples.Clear();

    protected override void Update()
    {
        textMesh.weight = fontWeight;
        if (InputHelp.GetMouseButtonDown(0)) startPoint = Devices.Mouse.Position;
        if (InputHelp.GetMouseButtonUp(0)) Measure(Vector2.Distance(startPoint, Devices.Mouse.Position));
        if (!InputHelp.GetKeyDown(Key.Space)) return;
        strokeSamples.Clear();
        Log.Info("Cleared");
    }

    public void Measure(float pixels)
    {
        // Added before averaging, since Average throws on an empty list.
        strokeSamples.Add(pixels);
        float average = strokeSamples.Average();
        // Dividing by the font size makes strokes comparable across sizes: 3 pixels at size 60
        // give 0.05.
        Log.Info(FormattableString.Invariant($"stroke (px): {pixels} stroke (%): {pixels / textMesh.size}"));
        DebugUtils.Set("stroke (px)", pixels);
        DebugUtils.Set("stroke (%)", pixels / textMesh.size);
        DebugUtils.Set("stroke avg. (px)", average);
        DebugUtils.Set("stroke avg. (%)", average / textMesh.size);
        DebugUtils.Set("sample count", strokeSamples.Count);
    }
}
