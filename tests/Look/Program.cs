using SkiaSharp;
using Verdanova.Desktop;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

Culture.UseInvariant();
var names = new List<string>();
var width = 1280;
var height = 720;
var language = "English";
var units = 720;

var arguments = new Queue<string>(args);
while (arguments.TryDequeue(out var argument))
{
    if (argument.StartsWith('-'))
    {
        var value = arguments.TryDequeue(out var next) ? next : "";
        if (TrySetOption(argument, value)) continue;
        return Fail("Usage: ./look [NAME... | all] [--size 1920x1080] [--language German] [--units 500]");
    }

    var found = Situations.Named(argument);
    if (found.Count == 0) return Fail($"There is no situation '{argument}'.");

    names.AddRange(found);
}

if (names.Count == 0)
{
    foreach (var name in Situations.All.Keys)
        Console.WriteLine(name);
    return 0;
}

Log.Written += static (level, text) =>
{
    if (level >= LogLevel.Warning)
        Console.Error.WriteLine($"{level}: {text}");
};
Directory.CreateDirectory("out");
using var screen = new OffscreenRenderer(width, height);
screen.Paint(); // from now on, pictures that situations draw themselves are also drawn with OpenGL
foreach (var name in names.Distinct())
{
    using var host = Situations.Enter(name, width, height, language, units, waitForBackgroundWork: true);
    HeadlessHost.StepUntil(() => Scenes.FindComponents<WorldSphere>().TrueForAll(globe => globe.IsFinished)
        && Pictures.ArePortraitsFinished);
    host.Step(); // updates screens that have waited for the globes or portraits
    do screen.Paint();
    while (!Painter.HasFullDetail);
    using var picture = screen.TakeScreenshot();
    using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
    var path = $"out/{name}";
    if ((width, height) != (1280, 720)) path += $"-{width}x{height}";
    if (language != "English") path += $"-{language}";
    if (units != 720) path += $"-{units}";
    path += ".png";
    using (var file = File.Create(path))
        png.SaveTo(file);
    Console.WriteLine(path);
}
return 0;

bool TrySetOption(string option, string value)
{
    switch (option)
    {
        case "--size":
            return value.Split('x') is [var first, var second]
                && int.TryParse(first, out width)
                && int.TryParse(second, out height);
        case "--language":
            language = value;
            return QVLocalization.SupportedLanguages.Contains(value) || value == PseudoLocalization.Language;
        case "--units":
            return int.TryParse(value, out units);
        default:
            return false;
    }
}

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 2;
}
