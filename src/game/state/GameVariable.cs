using System.Globalization;

namespace Clv;

/// <summary>A value of the story's state, stored as text.</summary>
public class GameVariable(string value)
{
    public string stringValue = value;
    /// <summary>The declared default. Empty for a variable that was created by its first write.</summary>
    public string defaultValue = "";
    /// <summary>The values that the declaration allows, if it lists any. Writes are not checked against them.</summary>
    public List<string> validValues = [];

    public bool Empty => stringValue == "";
    public override string ToString() => stringValue;
    public bool ToBoolean() => stringValue == "true";
    /// <summary>A text that is no number counts as 0, so that a damaged slot can be played.</summary>
    public int ToInteger()
    {
        if (!int.TryParse(stringValue, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) && stringValue != null)
            Log.Warning($"\"{stringValue}\" is not a number, and counts as 0");
        return number;
    }

    public void SetValueFromString(string text) => stringValue = text;
    public GameVariable Clone() => new(stringValue) { defaultValue = defaultValue, validValues = [.. validValues] };
}
