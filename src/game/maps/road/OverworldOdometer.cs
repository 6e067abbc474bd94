using System.Globalization;

namespace Clv;

/// <summary>Shows the miles that the truck has driven.</summary>
public class OverworldOdometer : VexelBehavior
{
    int shownMiles = -1;
    SdfText modernText;
    OverlayLabel classicLabel;

    protected override void Start()
    {
        (modernText, classicLabel) = (Get<SdfText>(), Get<OverlayLabel>());
        if (classicLabel.Exists()) classicLabel.isEnabled = true;
        // Notebook and radio have to cover the odometer, as they cover the buttons beside it.
        else Canvas.Find(node).camera = LayerUtility.GetLayerCanvas(Layer.Overlay).camera;
    }

    protected override void Update()
    {
        if (!OverworldTruck.main.Exists() || (int)OverworldTruck.main.odometer == shownMiles) return;
        shownMiles = (int)OverworldTruck.main.odometer;
        string digits = shownMiles.ToString("D6", CultureInfo.InvariantCulture);
        if (classicLabel.Exists()) classicLabel.SetLabel(digits, true);
        else modernText.text = digits;
    }
}
