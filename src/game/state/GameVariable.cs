using System.Globalization;

namespace Clv;

/// <summary>One named piece of story state. Every value is text.</summary>
public class GameVariable(string value)
{
    public string stringValue = value;
    /// <summary>What the declarations say; empty for a variable that a first write made.</summary>
    public string defaultValue = "";
    /// <summary>The values that the declarations allow, if they name any. Writes are not held to them.</summary>
    public List<string> validValues = [];

    public bool Empty => stringValue == "";
    public override string ToString() => stringValue;
    public bool ToBoolean() => stringValue == "true";
    /// <summary>What is no number counts as 0, so that a damaged slot can be played.</summary>
    public int ToInteger()
    {
        if (!int.TryParse(stringValue, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) && stringValue != null)
            Log.Warning($"\"{stringValue}\" is no number: it counts as 0");
        return number;
    }

    public void SetValueFromString(string text) => stringValue = text;
    public GameVariable Clone() => new(stringValue) { defaultValue = defaultValue, validValues = [.. validValues] };
}
