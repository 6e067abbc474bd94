using System.Globalization;

namespace Clv;

/// <summary>Shows the frequency as a number at the edge of the screen.</summary>
public class RadioReadout : Behaviour
{
    OverlayLabel overlayLabel;

    protected override void Start() => overlayLabel = Get<OverlayLabel>();

    protected override void Update()
    {
        string text = Radio.main.power ? FormatFrequency(Radio.main.band, Radio.main.frequencySmoothed) : "";
        if (text != "" && text != overlayLabel.label) overlayLabel.SetLabel(text, true);
        overlayLabel.isEnabled = text != "";
    }

    /// <summary>The AM scale is quadratic: the same distance covers fewer kilohertz at its lower end.</summary>
    public static string FormatFrequency(Radio.RadioBand band, float f) => band == Radio.RadioBand.FM
        ? (87 + 21 * Math.Clamp(f, 0, 1)).ToString("0.0", CultureInfo.InvariantCulture) + " FM"
        : MathF.Round(530 + 1170 * MathF.Min(f * f, 1)).ToString(CultureInfo.InvariantCulture) + " AM";
}
