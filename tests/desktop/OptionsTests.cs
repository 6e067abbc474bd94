using Engine.Desktop;

namespace Tests;

public class OptionsTests
{
    [Theory]
    [InlineData("--size", "0x0")]
    [InlineData("--size", "-5x300")]
    [InlineData("--size", "99999x99999")]
    [InlineData("--size", "NaNxNaN")]
    [InlineData("--style", "7")]
    [InlineData("--style", "Modern,Classic")]
    [InlineData("--scene")]
    [InlineData("--picutre", "x.png")]
    public void WhatMakesNoSenseIsRefused(params string[] arguments) => Assert.Throws<ArgumentException>(() => new Options(arguments));

    [Fact]
    public void SizeAndStyleAreTakenAsTheyAreWritten()
    {
        var options = new Options(["--size", "720x1280", "--style", "classic"]);
        Assert.Equal(((720, 1280), Clv.Epoch.Classic), (options.Size, options.Style));
    }
}
