/*
 * Converts texts from content files to typed values, without keeping any state. Read picks a
 * parser by the requested type and calls itself for nullable types and rotations. Lists are not
 * handled by Read: IsList recognises them, Split cuts the text into entries, and CreateList builds
 * the list from converted entries. Invalid texts end in a FormatException whose message is meant
 * for the author of the content.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>Reads values as they are written in content/: "1.5", "0 2 0", "yes", "#ffd166", "Loop", "1, 2, 3".</summary>
public static class Values
{
    /// <summary>Converts a text to a type. A <see cref="FormatException"/> says why the text is invalid.</summary>
    public static object Read(string text, Type type, IReadOnlyDictionary<string, Colour> palette = null)
    {
        text = text.Trim();
        // Comes first so that an empty text is valid for a nullable type, while the inner type
        // alone would refuse it.
        if (Nullable.GetUnderlyingType(type) is { } inner) return text is "" or "none" ? null : Read(text, inner, palette);
        // Stands before the test for "none", so a string keeps that word as its text.
        if (type == typeof(string)) return text;
        if (text == "none" && !type.IsValueType) return null;
        // bool is a primitive type too, so it has to be handled before the numbers, which would
        // not accept "yes".
        if (type == typeof(bool)) return text switch
        {
            "yes" or "true" => true,
            "no" or "false" => false,
            _ => throw new FormatException($"\"{text}\" is neither yes nor no"),
        };
        if (type == typeof(Colour)) return ParseColour(text, palette);
        if (type.IsEnum) return ParseEnum(text, type);
        // "is var n" matches whatever it gets and only names the array; a wrong count has already
        // thrown in ParseNumbers.
        if (type == typeof(Vector2)) return ParseNumbers(text, 2) is var n ? new Vector2(n[0], n[1]) : default;
        if (type == typeof(Vector3)) return ParseNumbers(text, 3) is var n ? new Vector3(n[0], n[1], n[2]) : default;
        if (type == typeof(Vector4)) return ParseNumbers(text, 4) is var n ? new Vector4(n[0], n[1], n[2], n[3]) : default;
        // Written as three angles such as "0 90 0", not as the four components.
        if (type == typeof(Quaternion)) return Rotations.FromEuler((Vector3)Read(text, typeof(Vector3)));
        if (type == typeof(Rect)) return ParseNumbers(text, 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default;
        if (type.IsPrimitive) return ParseNumber(text, type);
        throw new FormatException($"A {type.Name} cannot be read from a text");
    }

    /// <summary>Reads a name from the palette or "#ffd166". "lamp 0.5" has half the opacity of "lamp".</summary>
    public static Colour ParseColour(string text, IReadOnlyDictionary<string, Colour> palette = null)
    {
        int blank = text.LastIndexOf(' ');
        // The last word is the opacity and the rest is read as a colour again, so "lamp 0.5 0.5"
        // is faded twice. A palette name that contains a blank can therefore not be found.
        if (blank > 0) return ParseColour(text[..blank].TrimEnd(), palette).Faded((float)ParseNumber(text[(blank + 1)..], typeof(float)));
        if (palette != null && palette.TryGetValue(text, out var named)) return named;
        if (text.StartsWith('#') && Engine.Colour.TryParse(text, out var colour)) return colour;
        throw new FormatException($"There is no colour \"{text}\"{Spelling.Suggest(text, palette?.Keys ?? [])}");
    }

    /// <summary>Whether a type is an array or list, and the type of its entries.</summary>
    public static bool IsList(Type type, out Type entryType)
    {
        // Only arrays and List<> itself count; interfaces and derived classes give null.
        entryType = type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0]
            : null;
        return entryType != null;
    }

    /// <summary>Splits a text into the entries of a list. They are separated by commas, or by spaces if each is a single word.</summary>
    public static string[] Split(string text, Type entryType)
    {
        // Vectors and rotations contain blanks themselves, so "1 2 3" is one Vector3 but three
        // numbers. A comma anywhere makes commas the only separator: "big lamp, door" gives two
        // entries.
        bool isSeparatedBySpaces = !text.Contains(',') && entryType != typeof(Vector2) && entryType != typeof(Vector3) && entryType != typeof(Vector4) && entryType != typeof(Quaternion);
        return isSeparatedBySpaces
            ? text.Split((char[])null, StringSplitOptions.RemoveEmptyEntries)
            : text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }

    /// <summary>
    /// The type must have passed IsList, and the entries must already be converted: a text in a
    /// list of int throws.
    /// </summary>
    public static object CreateList(Type type, IReadOnlyList<object> entries)
    {
        IsList(type, out var entryType);
        if (type.IsArray)
        {
            var array = Array.CreateInstance(entryType, entries.Count);
            for (int i = 0; i < entries.Count; i++) array.SetValue(entries[i], i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(type);
        foreach (object e in entries) list.Add(e);
        return list;
    }

    /// <summary>
    /// A count of 0 accepts any number of words, and an empty text then gives an empty array.
    /// </summary>
    public static float[] ParseNumbers(string text, int count = 0)
    {
        var words = text.Split((char[])null, StringSplitOptions.RemoveEmptyEntries);
        if (count > 0 && words.Length != count) throw new FormatException($"\"{text}\" should be {count} numbers");
        return Array.ConvertAll(words, w => (float)ParseNumber(w, typeof(float)));
    }

    /// <summary>
    /// Returns a boxed value of exactly the given type, which the casts to float depend on. The
    /// decimal separator is a point whatever the system's language.
    /// </summary>
    static object ParseNumber(string text, Type type)
    {
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception failure) when (failure is FormatException or OverflowException)
        {
            // Values out of range get the same message: "300" for a byte "is not a whole number".
            throw new FormatException($"\"{text}\" is not a {(type == typeof(float) || type == typeof(double) ? "" : "whole ")}number");
        }
    }

    static object ParseEnum(string text, Type type)
    {
        // Commas are how Enum.TryParse separates combined flags, so "A B" is read as A and B
        // together. Case is ignored.
        if (Enum.TryParse(type, text.Replace(' ', ','), true, out object value)) return value;
        throw new FormatException($"There is no {type.Name} \"{text}\"{Spelling.Suggest(text, Enum.GetNames(type))}");
    }
}
