using System.Xml;

namespace Clv;

/// <summary>Files that outlive a crash in the middle of writing: the one before stays until the next is whole, and beside it.</summary>
static class SafeFile
{
    static string Previous(string path) => path + ".previous";
    static string Damaged(string path) => path + ".damaged";

    public static bool Exists(string path) => File.Exists(path) || File.Exists(Previous(path));

    public static void Write(string path, Action<XmlWriter> write)
    {
        string next = path + ".next";
        using (var file = File.Create(next))
        {
            using (var writer = XmlWriter.Create(file, new XmlWriterSettings { Indent = true })) write(writer);
            file.Flush(flushToDisk: true);
        }
        if (File.Exists(path)) File.Replace(next, path, Previous(path));
        else File.Move(next, path);
    }

    /// <summary>Reads the file, or the one before it when this one is damaged. Then the damaged one is set aside, so that it never takes the good one's place.</summary>
    public static T Read<T>(string path, Func<XmlElement, T> read)
    {
        if (!File.Exists(path)) return Parse(Previous(path), read);
        try
        {
            return Parse(path, read);
        }
        catch (Exception damage) when (IsDamage(damage) && File.Exists(Previous(path)))
        {
            var earlier = Parse(Previous(path), read);
            File.Move(path, Damaged(path), true);
            Log.Warning($"{path} is damaged, the one before it was read: {damage.Message}");
            return earlier;
        }
    }

    public static bool IsDamage(Exception failure) => failure is XmlException or FormatException;

    static T Parse<T>(string path, Func<XmlElement, T> read)
    {
        using var reader = XmlReader.Create(path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        var document = new XmlDocument();
        document.Load(reader);
        return read(document.DocumentElement);
    }

    public static void ForgetPrevious(string path) => File.Delete(Previous(path));

    public static void Delete(string path)
    {
        foreach (string copy in (string[])[path, Previous(path), Damaged(path)]) File.Delete(copy);
    }
}
