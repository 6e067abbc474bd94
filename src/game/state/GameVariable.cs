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
    public int ToInteger() => stringValue == null ? 0 : int.Parse(stringValue, NumberStyles.Integer, CultureInfo.InvariantCulture);
    public void SetValueFromString(string text) => stringValue = text;
    public GameVariable Clone() => new(stringValue) { defaultValue = defaultValue, validValues = [.. validValues] };
}
