using System.Globalization;

namespace Clv;

/// <summary>The frequency in figures, at the edge of the picture.</summary>
public class RadioReadout : Behaviour
{
    OverlayLabel overlayLabel;

    protected override void Start() => overlayLabel = Get<OverlayLabel>();

    protected override void Update()
    {
        string text = Radio.main.power ? Read(Radio.main.band, Radio.main.frequencySmoothed) : "";
        if (text != "" && text != overlayLabel.label) overlayLabel.SetLabel(text, true);
        overlayLabel.isEnabled = text != "";
    }

    /// <summary>Medium waves lie closer together at the lower end of the dial.</summary>
    public static string Read(Radio.RadioBand band, float f) => band == Radio.RadioBand.FM
        ? (87 + 21 * Math.Clamp(f, 0, 1)).ToString("0.0", CultureInfo.InvariantCulture) + " FM"
        : MathF.Round(530 + 1170 * MathF.Min(f * f, 1)).ToString(CultureInfo.InvariantCulture) + " AM";
}
