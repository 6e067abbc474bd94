using System.Diagnostics;
using System.Xml;

namespace Clv;

/// <summary>Writes files in such a way that a crash cannot lose them: the old version stays until the new one is complete, and is kept beside it.</summary>
public static class SafeFile
{
    /// <summary>Copies that could not be read, each with a function that tries again. They count as missing, and are set aside before another file takes their place.</summary>
    static readonly Dictionary<string, Func<Exception>> unreadableCopies = [];
    /// <summary>Whether a file could not be read, and the player has not decided yet to continue without it.</summary>
    public static bool HasUnreadableFile { get; private set; }

    // Other processes, such as virus scanners, may lock a file for a moment.
    static readonly TimeSpan retryTimeout = TimeSpan.FromSeconds(0.5), retryInterval = TimeSpan.FromSeconds(0.02);

    static string GetPreviousPath(string path) => path + ".previous";
    static string GetDamagedPath(string path) => path + ".damaged";
    static string GetTemporaryPath(string path) => path + ".next";
    static string[] GetCopies(string path) => [path, GetPreviousPath(path)];

    public static bool IsDamaged(string path) => unreadableCopies.ContainsKey(path);
    static bool CanRead(string copy) => File.Exists(copy) && !IsDamaged(copy);
    public static bool Exists(string path) => Array.Exists(GetCopies(path), CanRead);

    public static void Write(string path, Action<XmlWriter> write)
    {
        long startTime = Stopwatch.GetTimestamp();
        foreach (string copy in GetCopies(path))
            if (IsDamaged(copy) || Directory.Exists(copy)) RetryWhileLocked(() => Quarantine(copy), startTime);
        string temporaryPath = GetTemporaryPath(path);
        using (var file = RetryWhileLocked(() => File.Create(temporaryPath), startTime))
        {
            using (var writer = XmlWriter.Create(file, new XmlWriterSettings { Indent = true })) write(writer);
            file.Flush(flushToDisk: true);
        }
        RetryWhileLocked(() =>
        {
            // Without full control over a network share, Windows cannot copy the file's permissions.
            if (File.Exists(path)) File.Replace(temporaryPath, path, GetPreviousPath(path), ignoreMetadataErrors: true);
            else File.Move(temporaryPath, path);
        }, startTime);
    }

    /// <summary>Reads the file, or its previous version if the file is missing or damaged. Fails with a <see cref="BadDataException"/> if neither can be read, or if an existing file cannot be opened.</summary>
    public static T Read<T>(string path, Func<XmlElement, T> read, string message)
    {
        Exception lastFailure = null;
        long startTime = Stopwatch.GetTimestamp();
        foreach (string copy in GetCopies(path).Where(CanRead))
        {
            if (TryRead(copy, read, startTime, out var value) is not { } failure) return value;
            Log.Warning($"{copy} cannot be read: {failure.Message}");
            lastFailure = failure;
            // A file that cannot be opened may still be intact: don't fall back to an older version without asking the player.
            if (!IsInvalidContent(failure)) break;
        }
        HasUnreadableFile = true;
        throw new BadDataException(message, lastFailure);
    }

    /// <summary>Reads only the current file, not its previous version. Returns the default value if the file is missing or cannot be read.</summary>
    public static T Peek<T>(string path, Func<XmlElement, T> read)
    {
        T value = default;
        if (File.Exists(path)) TryRead(path, read, 0, out value);
        return value;
    }

    /// <summary>Returns what went wrong, or null, and updates <see cref="unreadableCopies"/>.</summary>
    static Exception TryRead<T>(string copy, Func<XmlElement, T> read, long startTime, out T value)
    {
        try
        {
            value = RetryWhileLocked(() => Parse(copy, read), startTime);
            unreadableCopies.Remove(copy);
            return null;
        }
        catch (Exception failure) when (IsReadFailure(failure))
        {
            value = default;
            unreadableCopies[copy] = () => TryRead(copy, read, 0, out _);
            return failure;
        }
    }

    /// <summary>Repeats the action while another process locks the file, for half a second at most. Callers with several steps pass the time at which the first one began.</summary>
    static T RetryWhileLocked<T>(Func<T> action, long startTime = 0)
    {
        if (startTime == 0) startTime = Stopwatch.GetTimestamp();
        while (true)
            try
            {
                return action();
            }
            catch (Exception failure) when (IsLocked(failure) && Stopwatch.GetElapsedTime(startTime) < retryTimeout)
            {
                Thread.Sleep(retryInterval);
            }
    }

    static void RetryWhileLocked(Action action, long startTime = 0) => RetryWhileLocked(() =>
    {
        action();
        return true;
    }, startTime);

    // Windows reports a locked file as access denied, as a sharing or lock violation, or by one of three errors when it cannot be replaced. Other systems report "would block".
    static bool IsLocked(Exception failure) => OperatingSystem.IsWindows()
        ? (failure.HResult & 0xffff) is 5 or 32 or 33 or 1175 or 1176 or 1177
        : failure is IOException { HResult: 11 or 35 };

    static bool IsInvalidContent(Exception failure) => failure is XmlException or FormatException;
    // Damaged content, or a file that cannot be opened.
    static bool IsReadFailure(Exception failure) => IsInvalidContent(failure) || failure is IOException or UnauthorizedAccessException;

    static T Parse<T>(string path, Func<XmlElement, T> read)
    {
        using var reader = XmlReader.Create(path, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        var document = new XmlDocument();
        document.Load(reader);
        return read(document.DocumentElement);
    }

    /// <summary>Renames damaged files, so that the game can start without them. Files that have become readable are no longer damaged, and files that only cannot be opened keep their names.</summary>
    public static void QuarantineDamagedFiles()
    {
        HasUnreadableFile = false;
        foreach (var (copy, retry) in unreadableCopies.ToArray())
            try
            {
                if (IsInvalidContent(retry())) RetryWhileLocked(() => Quarantine(copy));
            }
            catch (Exception failure) when (IsReadFailure(failure))
            {
                Log.Warning($"{copy} cannot be renamed: {failure.Message}");
            }
    }

    /// <summary>Returns the path, with a number if a file of that name exists.</summary>
    public static string GetUnusedPath(string path) => Enumerable.Range(1, int.MaxValue).Select(i => i == 1 ? path : $"{path}-{i}").First(name => !File.Exists(name));

    static void Quarantine(string copy)
    {
        if (Directory.Exists(copy)) Directory.Move(copy, GetDamagedPath(copy));
        else if (File.Exists(copy)) File.Move(copy, GetUnusedPath(GetDamagedPath(copy)));
        unreadableCopies.Remove(copy);
    }

    public static void DeletePrevious(string path) => RetryWhileLocked(() => File.Delete(GetPreviousPath(path)));

    public static void Delete(string path)
    {
        RetryWhileLocked(() =>
        {
            foreach (string copy in (string[])[path, GetTemporaryPath(path), GetPreviousPath(path), GetDamagedPath(path), GetDamagedPath(GetPreviousPath(path))]) File.Delete(copy);
        });
        foreach (string copy in GetCopies(path)) unreadableCopies.Remove(copy);
    }
}
