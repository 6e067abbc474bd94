/*
 * Writes small language files and reads them back through Resources and LocalizedString. The Thai
 * file is malformed on purpose: its name must be readable without an error, and the error may
 * appear only when its texts are requested.
 */
using Clv;

namespace Tests.Loc;

public class LanguageFilesTests : ContentStage
{
    [Fact]
    public void LanguageTextsAreReadOnFirstUseFromAllFiles()
    {
        Write("Languages/german.xml", "<!-- <language> -->\n<language displayName=\"Deutsch\" stripTags=\"b\">\n<text tid=\"a|1\">Guten <i class=\"x\">Abend</i>,\n &amp;c. &lt;</text></language>");
        Write("Languages/german/Bar.xml", "<texts><text tid=\"b|1\">Prost<br/></text><!-- --><text tid=\"b|2\"/></texts>");
        Write("Languages/thai.xml", "<language displayName=\"ไทย\"><text tid=\"a|1\">Broken</language>");
        Assert.Equal(["german", "thai"], Resources.GetNames(typeof(LocLanguage)).Order());
        Assert.Equal("ไทย", Resources.Find<LocLanguage>("thai").displayName);
        Assert.Empty(errors);

        var german = Resources.Find<LocLanguage>("german");
        Assert.Equal(("Deutsch", "b"), (german.displayName, string.Join(' ', german.stripTags)));
        // Inner markup and entities stay as text, though <br/> gains a space. The texts from the
        // folder follow those of german.xml, and an empty element gives an empty value.
        Assert.Equal("a|1=Guten <i class=\"x\">Abend</i>,\n &amp;c. &lt; b|1=Prost<br /> b|2=", string.Join(' ', LocalizedString.LoadText(german.strings.Text, "german").Select(text => $"{text.tid}={text.value}")));

        _ = Resources.Find<LocLanguage>("thai").strings.Text;
        Assert.Contains("Languages/thai.xml:1:", Assert.Single(errors));
        errors.Clear();
    }
}
