using System.Text;

namespace Clv;

/// <summary>Replaces Arabic letters by the form that their neighbours require: isolated, final, initial or medial.</summary>
static class ArabicShaping
{
    const char Lam = 'ل', Tatweel = 'ـ';
    /// <summary>Each letter with the number of its forms. Letters with two forms do not connect to the next one.</summary>
    const string Letters = "ء1آ2أ2ؤ2إ2ئ4ا2ب4ة2ت4ث4ج4ح4خ4د2ذ2ر2ز2س4ش4ص4ض4ط4ظ4ع4غ4ف4ق4ك4ل4م4ن4ه4و2ى2ي4";
    const char FirstForm = '\uFE80', FirstLamAlef = '\uFEF5';
    const string AlefsAfterLam = "آأإا";

    static readonly Dictionary<char, (char firstForm, int formCount)> forms = ReadForms();

    static Dictionary<char, (char, int)> ReadForms()
    {
        var letterForms = new Dictionary<char, (char, int)>();
        char nextForm = FirstForm;
        for (int i = 0; i < Letters.Length; i += 2)
        {
            int count = Letters[i + 1] - '0';
            letterForms[Letters[i]] = (nextForm, count);
            nextForm += (char)count;
        }
        return letterForms;
    }

    /// <summary>Returns the text with its letters in the right form, in reverse order.</summary>
    public static string Shape(string text)
    {
        var shaped = new StringBuilder();
        bool connectsToPrevious = false;
        for (int i = 0; i < text.Length; i++)
        {
            char letter = text[i];
            if (IsMark(letter))
            {
                shaped.Append(letter);
                continue;
            }
            if (!forms.TryGetValue(letter, out var entry))
            {
                shaped.Append(letter);
                connectsToPrevious = letter == Tatweel;
                continue;
            }
            int alefIndex = letter == Lam && i + 1 < text.Length ? AlefsAfterLam.IndexOf(text[i + 1]) : -1;
            if (alefIndex >= 0)
            {
                shaped.Append((char)(FirstLamAlef + 2 * alefIndex + (connectsToPrevious ? 1 : 0)));
                connectsToPrevious = false;
                i++;
                continue;
            }
            bool connectsToNext = entry.formCount == 4 && NextLetterConnects(text, i);
            shaped.Append((char)(entry.firstForm + (connectsToPrevious && entry.formCount > 1 ? 1 : 0) + (connectsToNext ? 2 : 0)));
            connectsToPrevious = connectsToNext;
        }
        return LocUtility.Reverse(shaped.ToString());
    }

    static bool NextLetterConnects(string text, int index)
    {
        for (int i = index + 1; i < text.Length; i++)
            if (!IsMark(text[i])) return text[i] == Tatweel || forms.TryGetValue(text[i], out var nextEntry) && nextEntry.formCount > 1;
        return false;
    }

    /// <summary>Whether this is a mark above or below a letter, which does not interrupt the connection.</summary>
    static bool IsMark(char c) => c is >= '\u064B' and <= '\u0652' or '\u0670';
}
