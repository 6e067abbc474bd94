using System.Xml;

namespace Clv;

/// <summary>Files that outlive a crash in the middle of writing: the one before stays until the next is whole, and beside it.</summary>
public static class SafeFile
{
    static readonly HashSet<string> unreadable = [];

    static string Previous(string path) => path + ".previous";
    static string Damaged(string path) => path + ".damaged";
    static string Next(string path) => path + ".next";

    public static bool Exists(string path) => File.Exists(path) || File.Exists(Previous(path));

    public static void Write(string path, Action<XmlWriter> write)
    {
        string next = Next(path);
        using (var file = File.Create(next))
        {
            using (var writer = XmlWriter.Create(file, new XmlWriterSettings { Indent = true })) write(writer);
            file.Flush(flushToDisk: true);
        }
        if (File.Exists(path)) File.Replace(next, path, Previous(path));
        else File.Move(next, path);
    }

    /// <summary>
    /// Reads the file, or the one before it when this one is damaged. Then the damaged one is set aside, so that it
    /// never takes the good one's place. With neither, fails with <see cref="BadDataException"/>.
    /// </summary>
    public static T Read<T>(string path, Func<XmlElement, T> read, string message)
    {
        try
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
        catch (Exception damage) when (IsDamage(damage))
        {
            unreadable.Add(path);
            throw new BadDataException(message, damage);
        }
    }

    // A file that cannot be opened is as good as damaged.
    static bool IsDamage(Exception failure) => failure is XmlException or FormatException or IOException or UnauthorizedAccessException;

    static T Parse<T>(string path, Func<XmlElement, T> read)
    {
        using var reader = XmlReader.Create(path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        var document = new XmlDocument();
        document.Load(reader);
        return read(document.DocumentElement);
    }

    /// <summary>Gives what could not be read in this run another name, so that the game can begin anew there.</summary>
    public static void SetAsideUnreadable()
    {
        foreach (string path in unreadable)
            foreach (string copy in (string[])[path, Previous(path)])
                if (File.Exists(copy)) File.Move(copy, Damaged(copy), true);
        unreadable.Clear();
    }

    public static void ForgetPrevious(string path) => File.Delete(Previous(path));

    public static void Delete(string path)
    {
        foreach (string copy in (string[])[path, Next(path), Previous(path), Damaged(path), Damaged(Previous(path))]) File.Delete(copy);
    }
}
