using System.Globalization;

namespace Clv;

/// <summary>Shows the miles that the truck has driven: drawn on the map in the Modern style, typed at its edge in the Classic style.</summary>
public class OverworldOdometer : VexelBehavior
{
    int shown = -1;
    SdfText drawn;
    OverlayLabel typed;

    protected override void Start()
    {
        (drawn, typed) = (Get<SdfText>(), Get<OverlayLabel>());
        if (typed.Exists()) typed.isEnabled = true;
        // Notebook and radio have to cover the odometer, as they cover the buttons beside it.
        else Canvas.Of(node).camera = LayerUtility.GetLayerCanvas(Layer.Overlay).camera;
    }

    protected override void Update()
    {
        if (!OverworldTruck.main.Exists() || (int)OverworldTruck.main.odometer == shown) return;
        shown = (int)OverworldTruck.main.odometer;
        string digits = shown.ToString("D6", CultureInfo.InvariantCulture);
        if (typed.Exists()) typed.SetLabel(digits, true);
        else drawn.text = digits;
    }
}
