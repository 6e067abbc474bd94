/*
 * Marks word boundaries in Thai text by calling the ICU C library through function pointers. The
 * static constructor looks for the library once, before first use, and fills the pointers.
 * MarkThai then splits a text into Thai and other runs, and AppendMarked passes each Thai run to
 * an ICU iterator. Without the library the pointers stay null and text comes back unchanged.
 */
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>Finds the words in Thai text, which has no spaces between them, with the dictionary of the system's ICU library.</summary>
static unsafe class WordBreaks
{
    /// <summary>
    /// ICU's own values: 2 asks for line break positions, and -1 is what the iterator returns after
    /// the last one.
    /// </summary>
    const int LineIterator = 2, Done = -1, NewestKnown = 120, OldestKnown = 50;

    static readonly delegate* unmanaged[Cdecl]<int, byte*, char*, int, int*, nint> open;
    static readonly delegate* unmanaged[Cdecl]<nint, int> next;
    static readonly delegate* unmanaged[Cdecl]<nint, void> close;

    public static bool IsAvailable => open != null;

    static WordBreaks()
    {
        if (!Find(out nint library, out string suffix)) return;
        open = (delegate* unmanaged[Cdecl]<int, byte*, char*, int, int*, nint>)Get("ubrk_open");
        next = (delegate* unmanaged[Cdecl]<nint, int>)Get("ubrk_next");
        close = (delegate* unmanaged[Cdecl]<nint, void>)Get("ubrk_close");

        nint Get(string name) => NativeLibrary.GetExport(library, name + suffix);
    }

    /// <summary>On Windows and macOS the library has a fixed name. Elsewhere the names of file and functions end with a version number.</summary>
    static bool Find(out nint library, out string suffix)
    {
        suffix = "";
        foreach (string name in (string[])["icu.dll", "/usr/lib/libicucore.dylib"])
            if (NativeLibrary.TryLoad(name, out library) && NativeLibrary.TryGetExport(library, "ubrk_open", out _)) return true;
        // Tries the newest version first. For version 74 the file is libicuuc.so.74 and the
        // function ubrk_open_74.
        for (int version = NewestKnown; version >= OldestKnown; version--)
        {
            suffix = "_" + version;
            if (NativeLibrary.TryLoad("libicuuc.so." + version, out library) && NativeLibrary.TryGetExport(library, "ubrk_open" + suffix, out _)) return true;
        }
        library = 0;
        return false;
    }

    /// <summary>Inserts a mark between Thai words. Everything else, including tags, stays unchanged.</summary>
    public static string MarkThai(string text, char mark)
    {
        if (!IsAvailable) return text;
        var marked = new StringBuilder();
        for (int i = 0, end; i < text.Length; i = end)
        {
            // Extends the run while characters stay on the same side of the Thai test: two Latin
            // letters followed by three Thai ones give the runs 0..2 and 2..5.
            for (end = i + 1; end < text.Length && LineBreaks.IsThai(text[end]) == LineBreaks.IsThai(text[i]);) end++;
            if (LineBreaks.IsThai(text[i])) AppendMarked(marked, text.AsSpan(i, end - i), mark);
            else marked.Append(text, i, end - i);
        }
        return marked.ToString();
    }

    static void AppendMarked(StringBuilder marked, ReadOnlySpan<char> words, char mark)
    {
        int errorCode = 0, wordStart = 0;
        fixed (char* characters = words)
        fixed (byte* language = "th\0"u8)
        {
            // ICU reads the characters in place, so they must stay pinned until the iterator is
            // closed.
            nint breaks = open(LineIterator, language, characters, words.Length, &errorCode);
            // Only error codes above 0 are failures; negative ones are warnings. The boundary at
            // the end of the run gets no mark: with boundaries 3 and 7 in 7 characters, only 0..3
            // is appended here, with its mark.
            for (int end; errorCode <= 0 && (end = next(breaks)) != Done && end < words.Length; wordStart = end) marked.Append(words[wordStart..end]).Append(mark);
            if (breaks != 0) close(breaks);
        }
        // Appends the last word, or the whole run if the iterator failed to open.
        marked.Append(words[wordStart..]);
    }
}
