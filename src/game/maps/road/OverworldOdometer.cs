using System.Globalization;

namespace Clv;

/// <summary>Shows the miles that the truck has driven.</summary>
public class OverworldOdometer : VexelBehavior
{
    int shown = -1;
    DistanceText digits;

    protected override void Start()
    {
        digits = Get<DistanceText>();
        // Notebook and radio cover it, as they cover the buttons beside it.
        Canvas.Of(node).camera = LayerUtility.GetLayerCanvas(Layer.Overlay).camera;
    }

    protected override void Update()
    {
        if (!OverworldTruck.main.Exists() || (int)OverworldTruck.main.odometer == shown) return;
        shown = (int)OverworldTruck.main.odometer;
        digits.text = shown.ToString("D6", CultureInfo.InvariantCulture);
    }
}
