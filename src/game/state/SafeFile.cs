using System.Diagnostics;
using System.Xml;

namespace Clv;

/// <summary>Files that outlive a crash in the middle of writing: the one before stays until the next is whole, and beside it.</summary>
public static class SafeFile
{
    /// <summary>Copies that could not be read in this run. They count as not there, and are set aside before anything takes their place.</summary>
    static readonly HashSet<string> damaged = [];
    /// <summary>Those among them that only could not be opened: somebody may let them go again.</summary>
    static readonly HashSet<string> closed = [];
    /// <summary>Journeys of others that this run has put beside a file.</summary>
    static readonly Dictionary<string, string> others = [];
    /// <summary>A file could not be read, and nobody has decided yet to go on without it.</summary>
    public static bool lostSomething { get; private set; }

    // Virus scanners and backups hold a file for a moment, often right after it was written.
    static readonly TimeSpan patience = TimeSpan.FromSeconds(0.5), pause = TimeSpan.FromSeconds(0.02);

    static string Previous(string path) => path + ".previous";
    static string Damaged(string path) => path + ".damaged";
    static string Next(string path) => path + ".next";
    static string[] Copies(string path) => [path, Previous(path)];

    static bool CanRead(string copy) => File.Exists(copy) && !damaged.Contains(copy);
    public static bool Exists(string path) => Array.Exists(Copies(path), CanRead);

    public static void Write(string path, Action<XmlWriter> write)
    {
        long begun = Stopwatch.GetTimestamp();
        foreach (string copy in Copies(path))
            if (damaged.Contains(copy) || Directory.Exists(copy)) WhenFree(() => SetAside(copy), begun);
        string next = Next(path);
        using (var file = WhenFree(() => File.Create(next), begun))
        {
            using (var writer = XmlWriter.Create(file, new XmlWriterSettings { Indent = true })) write(writer);
            file.Flush(flushToDisk: true);
        }
        WhenFree(() =>
        {
            if (File.Exists(path)) File.Replace(next, path, Previous(path));
            else File.Move(next, path);
        }, begun);
    }

    /// <summary>Reads the file, or the one before it when this one is damaged. With neither, fails with <see cref="BadDataException"/>.</summary>
    public static T Read<T>(string path, Func<XmlElement, T> read, string message)
    {
        Exception damage = null;
        long begun = Stopwatch.GetTimestamp();
        foreach (string copy in Copies(path).Where(CanRead))
            try
            {
                return WhenFree(() => Parse(copy, read), begun);
            }
            catch (Exception failure) when (IsDamage(failure))
            {
                Log.Warning($"{copy} cannot be read: {failure.Message}");
                damaged.Add(copy);
                damage = failure;
                if (failure is XmlException or FormatException) continue;
                // Nobody goes on from an older one without being asked.
                closed.Add(copy);
                break;
            }
        lostSomething = true;
        throw new BadDataException(message, damage);
    }

    /// <summary>What the file itself holds at the moment; nothing when it is not there, or cannot be read.</summary>
    public static T Peek<T>(string path, Func<XmlElement, T> read)
    {
        try
        {
            return CanRead(path) ? WhenFree(() => Parse(path, read)) : default;
        }
        catch (Exception failure) when (IsDamage(failure))
        {
            return default;
        }
    }

    /// <summary>Keeps what lies there under a name of its own beside it, and tells which. What another run has put there stays.</summary>
    public static string KeepOther(string path)
    {
        if (!others.TryGetValue(path, out string other))
        {
            other = path + ".other";
            for (int i = 2; File.Exists(other); i++) other = $"{path}.other-{i}";
            others[path] = other;
        }
        WhenFree(() => File.Copy(path, other, true));
        return other;
    }

    /// <summary>Tries again as long as somebody else holds a file, but not for ever: whoever has several things to do counts from the first.</summary>
    static T WhenFree<T>(Func<T> act, long begun = 0)
    {
        if (begun == 0) begun = Stopwatch.GetTimestamp();
        while (true)
            try
            {
                return act();
            }
            catch (Exception failure) when (IsHeld(failure) && Stopwatch.GetElapsedTime(begun) < patience)
            {
                Thread.Sleep(pause);
            }
    }

    static void WhenFree(Action act, long begun = 0) => WhenFree(() =>
    {
        act();
        return true;
    }, begun);

    // Windows has several numbers for it: refused, shared, locked, and three for a file that cannot take another one's place. Elsewhere it is "would block".
    static bool IsHeld(Exception failure) => OperatingSystem.IsWindows()
        ? (failure.HResult & 0xffff) is 5 or 32 or 33 or 1175 or 1176 or 1177
        : failure is IOException { HResult: 11 or 35 };

    // A file that cannot be opened is as good as damaged.
    static bool IsDamage(Exception failure) => failure is XmlException or FormatException or IOException or UnauthorizedAccessException;

    static T Parse<T>(string path, Func<XmlElement, T> read)
    {
        using var reader = XmlReader.Create(path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        var document = new XmlDocument();
        document.Load(reader);
        return read(document.DocumentElement);
    }

    /// <summary>Gives what could not be read another name, so that the game can begin anew there. What cannot be renamed stays untouched, and what can be opened by now is read after all.</summary>
    public static void SetAsideUnreadable()
    {
        lostSomething = false;
        damaged.RemoveWhere(copy => closed.Contains(copy) && Opens(copy));
        closed.Clear();
        foreach (string copy in damaged.ToArray())
            try
            {
                WhenFree(() => SetAside(copy));
            }
            catch (Exception failure) when (IsDamage(failure))
            {
                Log.Warning($"{copy} cannot be set aside: {failure.Message}");
            }
    }

    static bool Opens(string copy)
    {
        try
        {
            using var file = File.OpenRead(copy);
            return true;
        }
        catch (Exception failure) when (IsDamage(failure))
        {
            return false;
        }
    }

    static void SetAside(string copy)
    {
        if (Directory.Exists(copy)) Directory.Move(copy, Damaged(copy));
        else if (File.Exists(copy)) File.Move(copy, Damaged(copy), true);
        damaged.Remove(copy);
    }

    public static void ForgetPrevious(string path) => WhenFree(() => File.Delete(Previous(path)));

    public static void Delete(string path)
    {
        WhenFree(() =>
        {
            foreach (string copy in (string[])[path, Next(path), Previous(path), Damaged(path), Damaged(Previous(path))]) File.Delete(copy);
        });
        damaged.ExceptWith(Copies(path));
    }
}
