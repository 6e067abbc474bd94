namespace Engine;

/// <summary>Texts may contain Thai characters that were already adapted to their neighbours, for simpler renderers. Shaping needs the plain ones.</summary>
static class ScriptForms
{
    /// <summary>The plain characters for U+F700 to U+F71A.</summary>
    const string Thai = "\u0E10\u0E34\u0E35\u0E36\u0E37\u0E48\u0E49\u0E4A\u0E4B\u0E4C\u0E48\u0E49\u0E4A\u0E4B\u0E4C\u0E0D\u0E31\u0E4D\u0E47\u0E48\u0E49\u0E4A\u0E4B\u0E4C\u0E38\u0E39\u0E3A";

    public static int ToPlain(int code) => code is >= 0xF700 and <= 0xF71A ? Thai[code - 0xF700] : code;
}
