/*
 * Checks which game language UserID derives from the display's locale, where upper and lower case,
 * a dash or an underscore make no difference and unknown, empty or null locales give English.
 */
using Clv;

namespace Tests.Platform;

public class UserIDTests : TestStage
{
    [Theory]
    [InlineData("en-GB", "english")]
    [InlineData("es-MX", "latam spanish")]
    [InlineData("es-419", "latam spanish")]
    [InlineData("es-ES", "spanish")]
    [InlineData("ES_es", "spanish")]
    [InlineData("pt-PT", "brazilian portuguese")]
    [InlineData("zh-CN", "simplified chinese")]
    [InlineData("zh-TW", "traditional chinese")]
    [InlineData("zh-Hant-HK", "traditional chinese")]
    [InlineData("nl-NL", "english")]
    [InlineData("", "english")]
    [InlineData("no such language", "english")]
    [InlineData(null, "english")]
    public void SystemLocaleSelectsGameLanguage(string locale, string expected)
    {
        // The display language is static, so it is put back for the tests that follow.
        string originalLanguage = Devices.Display.Language;
        Devices.Display.Language = locale;
        Assert.Equal(expected, UserID.GetProfileLanguage());
        Devices.Display.Language = originalLanguage;
    }
}
