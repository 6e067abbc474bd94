using Desktop;
using Engine;

Options options;
try
{
    options = new Options(args);
}
catch (ArgumentException failure)
{
    Console.Error.WriteLine($"{failure.Message}\n\n{Options.Help}");
    return 2;
}

Clv.Game.Prepare();
using var window = new Window("", options.Size ?? (1280, 720), options.TakesPictures);
if (!Stage.Enter(options.Scene ?? Clv.Game.FirstScene)) return 1;
if (options.TakesPictures) Pictures.Take(window, options.Actions);
else window.Run();
return 0;
