/*
 * Checks how the command line is read and how the program reports missing files. The first two
 * tests create Options directly. The last one starts the built program in a folder of its own and
 * looks at its exit code and error output.
 */
using System.Diagnostics;
using Engine.Desktop;

namespace Tests;

public class OptionsTests
{
    /// <summary>
    /// Some of these would get through a simple parser: Enum.Parse accepts "7" and
    /// "Modern,Classic", and float.Parse accepts "NaN". Others have a missing value, a misspelt
    /// name, the wrong file type or a tap outside the range from 0 to 1.
    /// </summary>
    [Theory]
    [InlineData("--size", "0x0")]
    [InlineData("--size", "-5x300")]
    [InlineData("--size", "99999x99999")]
    [InlineData("--size", "NaNxNaN")]
    [InlineData("--style", "7")]
    [InlineData("--style", "Modern,Classic")]
    [InlineData("--scene")]
    [InlineData("--picutre", "x.png")]
    [InlineData("--picture", "x.jpg")]
    [InlineData("--tap", "5,5")]
    [InlineData("--tap", "0.5,-0.1")]
    public void InvalidOptionsAreRejected(params string[] arguments) => Assert.Throws<ArgumentException>(() => new Options(arguments));

    [Fact]
    public void SizeAndStyleAreRead()
    {
        // The style is given in lower case, so its name has to be read regardless of case.
        var options = new Options(["--size", "720x1280", "--style", "classic"]);
        Assert.Equal(((720, 1280), Clv.Epoch.Classic), (options.Size, options.Style));
    }

    /// <summary>Players may move the program away from SDL and the game's content, or lose a single file.</summary>
    [Fact]
    public void MissingGameFilesAreReported()
    {
        // Gets the program's libraries without SDL and without the content folder, so the first
        // start finds neither.
        var folder = Directory.CreateTempSubdirectory("moved-");
        foreach (string pattern in (string[])["*.dll", "CorvaneLaneVexel.runtimeconfig.json"])
            foreach (string file in Directory.EnumerateFiles(AppContext.BaseDirectory, pattern))
                if (!file.Contains("SDL3.dll")) File.Copy(file, Path.Combine(folder.FullName, Path.GetFileName(file)));
        Assert.StartsWith("The game's files were not found.", GetErrors());
        // With a content folder in place, the message has to name the single missing file instead.
        Directory.CreateDirectory(Path.Combine(folder.FullName, "content", "Scenes"));
        Assert.StartsWith("The game's file \"content/Manifest.json\" is missing.", GetErrors());
        folder.Delete(true);

        string GetErrors()
        {
            var startInfo = new ProcessStartInfo("dotnet", ["CorvaneLaneVexel.dll", "--picture", "x.png"]) { WorkingDirectory = folder.FullName, RedirectStandardError = true };
            using var game = Process.Start(startInfo);
            // Read to the end before waiting: a game that fills the pipe would stop until someone
            // reads it, and neither side would go on.
            string errors = game.StandardError.ReadToEnd();
            game.WaitForExit();
            Assert.Equal(1, game.ExitCode);
            return errors;
        }
    }
}
